#pragma once
// What the table masters say. A line takes the name of the operation that writes it first, then the
// keys concerned.

#include <google/protobuf/message_lite.h>

#include <source_location>

#include "Classes/CVLib/CVFormat.h"

inline constexpr char kNoSuchItem[] = "%s, can not find cfgid = %u item";
inline constexpr char kNoSuchRow[] = "%s, can not find cfgid = %u !";
inline constexpr char kRepeatedKey[] = "%s, cfgid = %u is dup cfg id !";

// Says once that a table which must have a row has none.
void logEmptyTable(const google::protobuf::MessageLite& set);

// The operation that writes a line, made from its name. Several masters share a name, so the log
// shows where it stands as well.
struct CfgCaller {
  CfgCaller(const char* operation, std::source_location source = std::source_location::current())
      : name(operation), place(source) {}

  const char* name;
  std::source_location place;
};

void logCfgError(const CfgCaller& caller, const std::string& line);
void logCfgWarning(const CfgCaller& caller, const std::string& line);

template <class... Arguments>
void cfgError(const char* line, const CfgCaller& caller, const Arguments&... arguments) {
  logCfgError(caller, CVLib::formatText(line, caller.name, arguments...));
}

template <class... Arguments>
void cfgWarning(const char* line, const CfgCaller& caller, const Arguments&... arguments) {
  logCfgWarning(caller, CVLib::formatText(line, caller.name, arguments...));
}
