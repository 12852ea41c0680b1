/*
 * Searches the command's protobuf name for _QUERY; a number that the enum lacks has no name and
 * counts as no question.
 */
#include "Classes/rules/Commands.h"

#include <string>

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"

namespace rules {

bool isQuestion(uint32_t command) {
  const std::string& name = vmsg::CS_CMD_ID_Name(static_cast<vmsg::CS_CMD_ID>(command));
  return name.find("_QUERY") != name.npos;
}

}  // namespace rules
