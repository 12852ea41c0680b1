#pragma once
// What buffs do to a fighter's values, as functions of values. The values of the moment are always
// worked out anew from those without buffs, so a buff that ends leaves no trace.

#include <cstdint>

#include "Classes/game/role/CQStageEntityObj.h"

namespace com::cfg::vo {
class BuffEffect;
}

// All that buffs can change.
struct FighterStats {
  explicit FighterStats(const CQStageEntityObj& record);
  bool operator==(const FighterStats&) const = default;

  uint64_t maxHP = 0;
  uint64_t effAtk = 0;
  uint64_t effDef = 0;
  uint32_t walkSpeed = 0;
  uint32_t backSpeed = 0;
  uint32_t dashSpeed = 0;
  ElementValues magicAtk{};
  ElementValues magicDef{};
  uint32_t bulletDepth = 1;  // bullets in one shot
  uint32_t bulletLight = 0;
  uint32_t bulletDamageAdj = 0;  // added to every bullet that hits this fighter
  bool isInvincible = false;
};

namespace CInstanceUtils {

// Changes the values for as long as the buff lasts. Effects on hit points change nothing here.
void AddEffect(FighterStats& stats, const com::cfg::vo::BuffEffect& effect, bool increase);

// The hit points that an effect gives or takes every second; 0 for most.
uint64_t AddContHP(const com::cfg::vo::BuffEffect& effect, uint64_t hp, uint64_t maxHP);

// The hit points that an effect gives or takes at once, and the other way round when it ends; 0 for
// most. The stage's id serves as its level.
uint64_t AddMaxHpByFormula(const com::cfg::vo::BuffEffect& effect, const FighterStats& stats,
                           int fighterLevel, int stageID);

}  // namespace CInstanceUtils
