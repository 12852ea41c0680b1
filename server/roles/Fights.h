#pragma once
// The one fight that a role is in. It is kept in the role, so that it outlasts a lost link. A kind
// of fight is named by the command that starts it.
//   beginFight(role, vmsg::CMD_WAR_MAP_START, stage);
//   endFight(role, vmsg::CMD_WAR_MAP_START, report.warmapid());

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "server/Clock.h"
#include "server/Refusal.h"
#include "server/Role.pb.h"

namespace server {

// In place of any that has not ended.
inline void beginFight(Role& role, vmsg::CS_CMD_ID start, uint64_t id = 0) {
  role.mutable_fight()->set_start(start);
  role.mutable_fight()->set_id(id);
  role.mutable_fight()->set_time(now());
}

// Refuses unless this very fight was begun.
inline void endFight(Role& role, vmsg::CS_CMD_ID start, uint64_t id = 0) {
  require(role.fight().start() == static_cast<uint32_t>(start) && role.fight().id() == id);
  role.clear_fight();
}

// The friend who was invited into the stage that is asked for next. He is nowhere in the role:
// where the game is closed before, or the stage is refused, he has cost nothing.
struct Companion {
  uint32_t uin = 0;
  uint32_t price = 0;  // in coins
};

}  // namespace server
