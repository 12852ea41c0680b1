/*
 * Works out the strength of the opponent's side from his player values and the weapon tables. One
 * function turns his fight power into a monster level; the other exchanges the bonuses of one
 * weapon for those of another. Sums are made in 64 bits and clamped, so a result never wraps
 * around.
 */
#include "Classes/game/arena/fight/ArenaStrength.h"

#include <algorithm>
#include <cmath>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/ProtoDescCpp/CSPlayerMsg.pb.h"
#include "Classes/basic/table/ConstHelper.h"

namespace {

constexpr double kBaseFightPower = 1200;
constexpr double kLowestLevel = 5;
constexpr double kHighestLevel = 150;

// A fall below zero stops at 0: 100 plus 30 minus 150 gives 0, where unsigned arithmetic would
// give a huge number.
uint32_t shifted(uint32_t value, int64_t plus, int64_t minus) {
  return static_cast<uint32_t>(std::clamp<int64_t>(value + plus - minus, 0, UINT32_MAX));
}

// Changes the first attack of that element. If the hero has none, nothing is added.
void shiftElement(vmsg::CSPlayerDetailInfo& detail, uint32_t element, int64_t change) {
  for (vmsg::CSPlayerAttr& attack : *detail.mutable_atkattrs()) {
    if (attack.attrtype() == element)
      return attack.set_attrval(shifted(attack.attrval(), change, 0));
  }
}

}  // namespace

// Divides the distance of his power from 1200 by the power that one level is worth. If that worth
// is 100, a power of 7200 gives 6000 / 100 = level 60. A worth of zero or less counts as 0 and so
// ends at the lowest level, without a division.
uint32_t arenaMonsterLevel(const vmsg::CSPlayerDetailInfo& opponent) {
  const double power = std::abs(static_cast<double>(opponent.fightpower()) - kBaseFightPower);
  const double powerOfALevel =
      ConstHelper(CONST_OPPONENT_FACTOR_1) +
      ConstHelper(CONST_OPPONENT_FACTOR_2) * static_cast<double>(opponent.level());
  const double level = powerOfALevel > 0 ? power / powerOfALevel : 0;
  return static_cast<uint32_t>(std::clamp(level, kLowestLevel, kHighestLevel));
}

void updateDetailInfoByWeapon(vmsg::CSPlayerDetailInfo& detail, const vmsg::CSWeapon& weapon) {
  const CWeaponCfgMaster& weapons = the<CWeaponCfgMaster>();
  // Must be a copy: the id in the detail is overwritten below, before the old weapon's bonuses are
  // worked out.
  const vmsg::CSWeapon old = detail.weapon();
  const auto* const from = weapons.GetWeaponCfgByID(old.cfgid());
  const auto* const to = weapons.GetWeaponCfgByID(weapon.cfgid());
  if (!from || !to) return;

  const auto attackOf = [&](const vmsg::CSWeapon& each) {
    return weapons.GetWeaponAtkAdd(each.cfgid(), each.quality(), each.level());
  };
  const auto elementOf = [&](const vmsg::CSWeapon& each) {
    return int64_t{weapons.GetWeaponAtkAttrAdd(each.cfgid(), each.level(), each.quality())};
  };
  detail.mutable_weapon()->set_cfgid(weapon.cfgid());
  detail.set_atk(shifted(detail.atk(), attackOf(weapon), attackOf(old)));
  detail.set_hit(shifted(detail.hit(), to->hit(), from->hit()));
  detail.set_atkspeed(shifted(detail.atkspeed(), to->shotspeed(), from->shotspeed()));
  // The old bonus goes first and is clamped by itself, even when both weapons have the same
  // element.
  shiftElement(detail, from->atkattrtype(), -elementOf(old));
  shiftElement(detail, to->atkattrtype(), elementOf(weapon));
  detail.set_atktype(to->atktype());
  // These table values slow the hero down, so the old weapon's is given back and the new one's
  // taken away.
  detail.set_movespeed(shifted(detail.movespeed(), from->decmovespeed(), to->decmovespeed()));
  detail.set_backspeed(shifted(detail.backspeed(), from->decmovespeed(), to->decmovespeed()));
}
