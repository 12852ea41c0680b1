/*
 * Passes finished lines to the loggers with the place of the caller; errors go to two loggers,
 * warnings to one.
 */
#include "Classes/CfgMaster/CfgLog.h"

#include "Classes/CVLib/CVLog.h"
#include "engine/base/Log.h"

void logEmptyTable(const google::protobuf::MessageLite& set) {
  eng::logOnce("[error]%s has no row", set.GetTypeName().c_str());
}

void logCfgError(const CfgCaller& caller, const std::string& line) {
  const int number = static_cast<int>(caller.place.line());
  // The line goes in as an argument of "%s", since a percent sign in it would otherwise be read as
  // a format.
  CVLib::logger<1>(caller.place.file_name(), number)->LogError("%s", line.c_str());
  CVLib::logger<0>(caller.place.file_name(), number)->LogError("%s", line.c_str());
}

void logCfgWarning(const CfgCaller& caller, const std::string& line) {
  const int number = static_cast<int>(caller.place.line());
  CVLib::logger<0>(caller.place.file_name(), number)->LogWarning("%s", line.c_str());
}
