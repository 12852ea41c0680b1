#include "server/roles/Profile.h"

#include <algorithm>

#include "Classes/CfgMaster/PlayerGrowCfgMaster.h"
#include "Classes/CfgMaster/PlayerInitCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "server/Clock.h"
#include "server/Refusal.h"
#include "server/roles/Stamina.h"

namespace server {
namespace {

uint32_t less(uint32_t speed, uint32_t loss) { return speed - std::min(speed, loss); }

vmsg::CSEquipInfo noEquipment() {
  vmsg::CSEquipInfo none;
  none.set_equipid(0);
  none.set_equipguid(0);
  none.set_level(0);
  none.set_quality(0);
  none.set_exp(0);
  none.set_totalexp(0);
  return none;
}

}  // namespace

vmsg::CSPlayerInfo playerInfo(uint32_t uin, Role& role) {
  recoverStamina(role);
  vmsg::CSPlayerInfo info = role.player();
  info.set_uin(uin);
  info.set_fightpower(detailInfo(role).fightpower());
  info.mutable_dailyreginfo()->set_canreg(role.sign_in_day() != today());
  return info;
}

vmsg::CSPlayerDetailInfo detailInfo(const Role& role) {
  const vmsg::CSPlayerInfo& player = role.player();
  const vmsg::CSWeapon& weapon = role.weapons().playerweapon();
  const auto& weapons = the<CWeaponCfgMaster>();
  const auto* const hero = the<CPlayerInitCfgMaster>().GetPlayerCfgByID(role.hero());
  const auto* const grown = the<PlayerGrowCfgMaster>().getPlayerGrowCfg(player.level());
  const auto* const held = weapons.GetWeaponCfgByID(weapon.cfgid());
  if (!hero || !grown || !held) throw Refusal{Reason::FAILED};

  vmsg::CSPlayerDetailInfo detail;
  detail.set_level(player.level());
  detail.set_showid(player.showid());
  detail.set_hp(grown->hp());
  detail.set_mp(grown->mp());
  detail.set_def(grown->def());
  detail.set_deftype(0);
  detail.set_atk(grown->atk() +
                 weapons.GetWeaponAtkAdd(weapon.cfgid(), weapon.quality(), weapon.level()));
  detail.set_atktype(held->atktype());
  detail.set_atkspeed(grown->atkspeed() + held->shotspeed());
  if (held->atkattrtype() != 0) {
    vmsg::CSPlayerAttr& element = *detail.add_atkattrs();
    element.set_attrtype(held->atkattrtype());
    element.set_attrval(
        weapons.GetWeaponAtkAttrAdd(weapon.cfgid(), weapon.level(), weapon.quality()));
  }
  detail.set_movespeed(less(grown->movespeed(), held->decmovespeed()));
  detail.set_runspeed(grown->runspeed());
  detail.set_backspeed(less(grown->backspeed(), held->decmovespeed()));
  detail.set_hit(hero->hit() + held->hit());
  detail.set_hitwithoutinitval(held->hit());
  detail.set_dodgedist(hero->dodgedist());
  detail.set_dodgecd(hero->dodgecd());
  detail.set_evolutionskillid(hero->evolutionid());
  detail.set_fightpower(detail.hp() / 10 + 2 * detail.atk() + 2 * detail.def());
  *detail.mutable_spareequip() = noEquipment();
  *detail.mutable_weapon() = weapon;
  detail.set_hpaddeff(0);
  detail.set_atkaddeff(0);
  detail.set_defaddeff(0);
  detail.set_totalhpenforceadd(0);
  detail.set_totalatkenforceadd(0);
  detail.set_totaldefenforceadd(0);
  return detail;
}

}  // namespace server
