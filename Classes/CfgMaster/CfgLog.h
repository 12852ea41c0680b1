#pragma once
// What the table masters say. A line takes the name of the operation that writes it first, then the
// keys concerned.

#include <google/protobuf/message_lite.h>

#include "Classes/CVLib/CVFormat.h"

inline constexpr char kNoSuchItem[] = "%s, can not find cfgid = %u item";
inline constexpr char kNoSuchRow[] = "%s, can not find cfgid = %u !";
inline constexpr char kRepeatedKey[] = "%s, cfgid = %u is dup cfg id !";

// Says once that a table which must have a row has none.
void logEmptyTable(const google::protobuf::MessageLite& set);

void logCfgError(const char* line, std::initializer_list<CVLib::FormatArgument> arguments);
void logCfgWarning(const char* line, std::initializer_list<CVLib::FormatArgument> arguments);

template <class... Arguments>
void cfgError(const char* line, const Arguments&... arguments) {
  logCfgError(line, {CVLib::FormatArgument(arguments)...});
}

template <class... Arguments>
void cfgWarning(const char* line, const Arguments&... arguments) {
  logCfgWarning(line, {CVLib::FormatArgument(arguments)...});
}
