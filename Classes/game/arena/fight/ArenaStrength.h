#pragma once
// How strong the other side of an arena fight is, as functions of the opponent's values.

#include <cstdint>

namespace vmsg {
class CSPlayerDetailInfo;
class CSWeapon;
}  // namespace vmsg

// The level of the monsters that fight for him, from 5 to 150.
uint32_t arenaMonsterLevel(const vmsg::CSPlayerDetailInfo& opponent);

// Hands him another weapon: what the old one added goes, and the new one's comes, both as the
// player's own array would raise them. Nothing changes when the table lacks one of them.
void updateDetailInfoByWeapon(vmsg::CSPlayerDetailInfo& detail, const vmsg::CSWeapon& weapon);
