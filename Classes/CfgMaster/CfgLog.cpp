#include "Classes/CfgMaster/CfgLog.h"

#include "Classes/CVLib/CVLog.h"
#include "engine/base/Log.h"

void logEmptyTable(const google::protobuf::MessageLite& set) {
  eng::logOnce("[error]%s has no row", set.GetTypeName().c_str());
}

void logCfgError(const char* line, std::initializer_list<CVLib::FormatArgument> arguments) {
  CV_LOG_ERROR("%s", CVLib::fillText(line, arguments).c_str());
}

void logCfgWarning(const char* line, std::initializer_list<CVLib::FormatArgument> arguments) {
  CV_LOG_WARNING("%s", CVLib::fillText(line, arguments).c_str());
}
