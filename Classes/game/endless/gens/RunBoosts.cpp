#include "Classes/game/endless/gens/RunBoosts.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Runs.h"

namespace {

// The weapon bar has the weapon that he came with in its first slot.
void putInFirstSlot(const vmsg::CSWeapon& weapon) {
  std::vector<CWeaponArrInfo>& slots = the<UserObj>().info.weaponArr;
  if (!slots.empty()) slots.front().weapon = weapon;
}

void updateTempWeapon(const vmsg::CSGen& gen, RunBoosts::Weapon place) {
  if (!the<CWeaponCfgMaster>().GetWeaponCfgByID(gen.param1())) return;
  vmsg::CSWeapon weapon = the<UserObj>().info.weapon;
  weapon.set_cfgid(gen.param1());
  weapon.set_level(gen.param2());
  weapon.set_exp(0);
  weapon.set_totalexp(0);
  if (place == RunBoosts::Weapon::BESIDE_HIS_OWN) {
    weapon.set_weaponguid(kLentWeaponGUID);
  } else {
    weapon.set_quality(1);
    putInFirstSlot(weapon);
  }
  the<UserObj>().updateWeaponInfo(weapon);
}

}  // namespace

void RunBoosts::updateUserInfoByGenLst(const vmsg::CSInfiniteGenInfo& gens, Weapon place) {
  const UserInfo& player = the<UserObj>().info;
  *this = {};
  m_own = OwnValues{player.HP, player.ATK, player.DEF, player.weapon};
  if (gens.genlist().empty()) return;

  const vmsg::CSGen& drawn = gens.genlist(rules::kRandomGen);
  for (int i = rules::kRandomGen + 1; i < gens.genlist_size(); ++i) {
    const vmsg::CSGen& fixed = gens.genlist(i);
    const bool isOutdone = drawn.cnt() != 0 && drawn.type() == fixed.type() &&
                           (fixed.cnt() == 0 || fixed.param1() < drawn.param1());
    if (isOutdone || fixed.cnt() != 0) updateUserInfoByGenInfo(isOutdone ? drawn : fixed, place);
  }
  raiseValues();
  if (drawn.cnt() != 0 && drawn.type() == rules::GEN_WEAPON) updateUserInfoByGenInfo(drawn, place);
}

void RunBoosts::updateUserInfoByGenInfo(const vmsg::CSGen& gen, Weapon place) {
  switch (gen.type()) {
    case rules::GEN_ATTACK:
      m_attackAdd = gen.param1();
      break;
    case rules::GEN_DEFENCE:
      m_defenceAdd = gen.param1();
      break;
    case rules::GEN_SCORE:
      m_scoreAdd = gen.param1();
      break;
    case rules::GEN_COINS:
      m_coinAdd = gen.param1();
      break;
    case rules::GEN_WEAPON:
      updateTempWeapon(gen, place);
      break;
    case rules::GEN_RUSH:
      m_rushFloor = std::clamp(gen.param1(), 1u, rules::topFloor());
      break;
    default:
      break;
  }
}

void RunBoosts::raiseValues() const {
  UserInfo& player = the<UserObj>().info;
  player.ATK = rules::raised(player.ATK, m_attackAdd);
  player.DEF = rules::raised(player.DEF, m_defenceAdd);
  player.HP = rules::raised(player.HP, m_defenceAdd);
}

void RunBoosts::renewUserInfo() {
  const UserInfo& player = the<UserObj>().info;
  if (m_own && player.HP == m_own->HP && player.ATK == m_own->ATK && player.DEF == m_own->DEF)
    raiseValues();
}

void RunBoosts::restoreUserInfo() {
  const std::optional<OwnValues> own = std::exchange(m_own, std::nullopt);
  if (!own) return;
  the<CFightObj>().restoreRealWeapon();
  UserObj& player = the<UserObj>();
  player.updateWeaponInfo(own->weapon);
  putInFirstSlot(own->weapon);
  player.info.HP = own->HP;
  player.info.ATK = own->ATK;
  player.info.DEF = own->DEF;
}
