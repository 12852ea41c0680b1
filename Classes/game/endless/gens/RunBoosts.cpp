/*
 * Turns a gen list into the effects of one run. The constructor settles which gens count, weighing
 * the random one against the fixed ones, and apply() writes each into the loadout, the score and
 * coin rates or the rush floor.
 */
#include "Classes/game/endless/gens/RunBoosts.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Runs.h"

namespace {

// It takes its place in the bar by its guid.
vmsg::CSWeapon weaponOf(const vmsg::CSGen& gen, RunBoosts::Weapon place) {
  // Starts as a copy of the hero's own weapon, so whatever is not set below stays as his,
  // including the guid when the gen's weapon takes its place.
  vmsg::CSWeapon weapon = the<UserObj>().info.weapon;
  weapon.set_cfgid(gen.param1());
  weapon.set_level(gen.param2());
  weapon.set_exp(0);
  weapon.set_totalexp(0);
  if (place == RunBoosts::Weapon::BESIDE_HIS_OWN)
    weapon.set_weaponguid(kLentWeaponGUID);
  else
    weapon.set_quality(1);
  return weapon;
}

}  // namespace

RunBoosts::RunBoosts(const vmsg::CSInfiniteGenInfo& gens, Weapon place) {
  if (gens.genlist().empty()) return;
  const vmsg::CSGen& drawn = gens.genlist(rules::kRandomGen);
  for (int i = rules::kRandomGen + 1; i < gens.genlist_size(); ++i) {
    const vmsg::CSGen& fixed = gens.genlist(i);
    // A drawn attack of 3000 replaces a bought fixed attack of 2000, and also an unbought one of
    // 5000. Against a bought 5000 it is dropped.
    const bool isOutdone = drawn.cnt() != 0 && drawn.type() == fixed.type() &&
                           (fixed.cnt() == 0 || fixed.param1() < drawn.param1());
    if (isOutdone || fixed.cnt() != 0) apply(isOutdone ? drawn : fixed, place);
  }
  // A drawn weapon needs no fixed gen of its type to count.
  if (drawn.cnt() != 0 && drawn.type() == vmsg::GEN_WEAPON) apply(drawn, place);
}

void RunBoosts::apply(const vmsg::CSGen& gen, Weapon place) {
  switch (gen.type()) {
    case vmsg::GEN_ATTACK:
      m_loadout.raiseAttack(gen.param1());
      break;
    case vmsg::GEN_DEFENCE:
      m_loadout.raiseDefence(gen.param1());
      break;
    case vmsg::GEN_SCORE:
      m_scoreAdd = gen.param1();
      break;
    case vmsg::GEN_COINS:
      m_coinAdd = gen.param1();
      break;
    case vmsg::GEN_WEAPON:
      // An id that the weapon table lacks leaves the hero with his own weapon.
      if (the<CWeaponCfgMaster>().GetWeaponCfgByID(gen.param1()))
        m_loadout.take(weaponOf(gen, place));
      break;
    case vmsg::GEN_RUSH:
      // A 0 becomes floor 1, and anything above the top floor becomes the top floor.
      m_rushFloor = std::clamp(gen.param1(), 1u, rules::topFloor());
      break;
    default:
      break;
  }
}
