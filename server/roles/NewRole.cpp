/*
 * Puts together the role that a new player starts with, from the hero's row and a few fixed
 * amounts. The hero is looked up before anything is made, so an unknown one leaves nothing half
 * done. The player's record comes first, then gold, bag and weapons, and the features add their
 * own parts at the end.
 */
#include "server/roles/NewRole.h"

#include <algorithm>

#include "Classes/CfgMaster/OSDCfgMaster.h"
#include "Classes/CfgMaster/PlayerInitCfgMaster.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/rules/Limits.h"
#include "server/Feature.h"
#include "server/Limits.h"
#include "server/roles/Belongings.h"

namespace server {
namespace {

constexpr uint32_t kCoins = 1000;
constexpr uint32_t kGold = 100;
constexpr uint32_t kMonthCardGold = 100;  // every day

vmsg::CSPlayerInfo newPlayer(const vo::PlayerInitCfg& hero, const std::string& name) {
  const auto& cities = the<OSDCfgMaster>().rows();
  vmsg::CSPlayerInfo player;
  // No number is given out here: uin stays 0 in the role that newRole returns.
  player.set_uin(0);
  player.set_nick(name);
  player.set_level(1);
  player.set_exp(0);
  player.set_weaponcfgid(hero.weaponcfgid());
  player.set_coin(kCoins);
  player.set_remainmanual(rules::kFullStamina);
  player.set_updateremaintime(0);
  player.set_showid(hero.showid());
  // The role starts in the city of the first row, or in 0 when the table is empty.
  player.set_sceneid(cities.empty() ? 0 : cities[0].sceneid());
  player.set_newestwarmapid(0);
  player.set_viplv(0);
  player.set_fightpower(0);
  player.set_guildid(0);
  player.set_settingparam("");
  player.set_quickloginkey(0);
  player.set_vipdailyclaimed(1);
  vmsg::CSNothinglandInfo& tower = *player.mutable_nothinglandinfo();
  tower.set_score(0);
  tower.set_floor(0);
  tower.set_maxfloorscore(0);
  player.mutable_dailyreginfo()->set_regcnt(0);
  player.mutable_dailyreginfo()->set_canreg(1);
  vmsg::CSMonthCardInfo& card = *player.mutable_monthcardinfo();
  card.set_gold(kMonthCardGold);
  card.set_endtime(0);
  card.set_totaldays(0);
  card.set_lastawardtime(0);
  return player;
}

}  // namespace

Role newRole(uint32_t hero, const std::string& name) {
  const auto& row = known(the<CPlayerInitCfgMaster>().GetPlayerCfgByID(hero));
  Role role;
  role.set_hero(hero);
  *role.mutable_player() = newPlayer(row, name);
  role.mutable_gold()->set_gold(kGold);
  role.mutable_gold()->set_totalgoldbymoney(0);
  role.mutable_bag()->set_capacity(kBagCells);
  *role.mutable_weapons()->mutable_playerweapon() = newWeapon(role, row.weaponcfgid());
  // The table's constant counts up to kMostWeapons and no further. The weapon in hand is not in
  // the list that freeWeaponPlaces counts, so it uses none of this.
  role.mutable_weapons()->set_capacity(
      std::min<uint32_t>(ConstHelper(CONST_WEAPON_BAG_CAPACITY), kMostWeapons));
  role.set_stamina_time(now());
  role.mutable_daily()->set_day(today());
  // Last, so that the features get a role that already has its hero, weapon and capacities.
  tellFeatures(&Feature::newRole, role);
  return role;
}

}  // namespace server
