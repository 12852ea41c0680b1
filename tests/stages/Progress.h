#pragma once
// Roles that have come some way.

#include "Classes/CfgMaster/TaskCfgMaster.h"
#include "server/roles/Awards.h"
#include "server/roles/Belongings.h"

// The stages up to that one are won, and the tasks have opened all the others.
inline void winStages(server::Role& role, uint32_t newest) {
  role.mutable_player()->set_newestwarmapid(newest);
  role.mutable_player()->set_level(30);
  role.mutable_task()->set_taskid(the<TaskCfgMaster>().rows().rbegin()->taskid() + 1);
}

// With equipment, which takes a cell a piece.
inline void fillBag(server::Role& role, int cellsLeft) {
  constexpr uint32_t kPiece = 2110;
  const int pieces = server::freeCells(role) - cellsLeft;
  server::give(role, server::Thing{vmsg::THING_EQUIPMENT, kPiece, static_cast<uint64_t>(pieces)});
}

inline uint64_t itemsOf(const server::Role& role, uint32_t item) {
  return server::held(role, vmsg::THING_ITEM, item);
}

inline void setItems(server::Role& role, uint32_t item, uint64_t count) {
  server::take(role, server::item(item, itemsOf(role, item)));
  server::give(role, server::item(item, count));
}
