#pragma once
// The weapon array: the weapons that go into a fight beside the one in hand, and what they add.

#include "server/Role.pb.h"

namespace server {

// Cells count from 0.
bool isArrayCellOpen(const Role& role, int cell);

// As the client sees it: every cell, and the three bonuses in ten-thousandths.
vmsg::CSWeaponInBattleRsp weaponArray(const Role& role);

}  // namespace server
