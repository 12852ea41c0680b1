#pragma once
// One client as long as its connection lives: who it is, and how to reach it.

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "server/Memory.h"

namespace server {

using Request = vmsg::VCli2LogicSvrMsg;
using Message = vmsg::VLogicSvr2CliMsg;

struct Session {
  std::function<void(const Message&)> send;

  std::string account;  // empty before the account's login
  uint32_t uin = 0;     // 0 before the role's login
  uint64_t quickLoginKey = 0;

  uint32_t scene = 0;                             // the shared scene that the role is in
  std::optional<vmsg::CSPlayerPosInScene> place;  // once the others there see it

  Memory memory;  // gone when the role leaves
};

}  // namespace server
