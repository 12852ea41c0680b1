#pragma once
// One hit on its way to a fighter's HurtWithDamage: how hard it is, where it came from, and what it
// leaves to be seen. Bullets and skills each fill their own half.

#include <cstdint>
#include <string>

#include "engine/base/Types.h"

namespace com::cfg::vo {
class SkillCfg;
}

// Whose bullet it was. Only the hero's own shots earn him energy.
enum BulletParty : uint32_t {
  BULLET_OF_MAIN_HERO = 0,
  BULLET_OF_FRIEND = 1,
  BULLET_OF_ENEMY = 2,
};

struct CHurtDamageObj {
  float damage = 0;
  int32_t atkLevel = 0;
  int32_t atkRoleType = 0;
  eng::Point hitBack;
  // The effects that the scene has started lately: beyond a limit the hit shows none.
  int32_t aniEffNum = 0;

  // Of a bullet. The figures may be empty or "null".
  std::string hurtRes;
  std::string hitEffRes;
  BulletParty atkParty = BULLET_OF_MAIN_HERO;
  eng::Point bulletPos;

  // Of a skill; the row is null for bullets.
  const com::cfg::vo::SkillCfg* skillCfg = nullptr;
  eng::Point skillPos;
};
