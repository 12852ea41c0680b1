/*
 * Fills a server role in place, so that tests can begin far along in the game instead of playing
 * up to that point. One function makes the role rich, the next calls it first and lays progress
 * and open awards on top, and a third, independent of both, arranges a bought gen. Lists that need
 * known contents are cleared before they are filled, and nested messages are changed through
 * references into the role, so nothing has to be written back.
 */
#include "tests/shake/Shaking.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/DotaItemCfgMaster.h"
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/rules/Evolution.h"
#include "Classes/rules/Refit.h"
#include "Classes/rules/Runs.h"
#include "server/Clock.h"
#include "server/roles/Awards.h"
#include "server/roles/Belongings.h"
#include "server/roles/Progress.h"

void giveEverything(server::Role& role) {
  using namespace server;
  role.mutable_player()->set_level(45);
  role.mutable_player()->set_viplv(6);
  role.mutable_player()->set_newestwarmapid(30);
  give(role, {coins(50'000'000), gold(500'000), stamina(500)});
  // 210 stands here twice, so the role owns two of the same weapon.
  for (const uint32_t id : {210, 210, 310, 710, 810, 1210}) give(role, {vmsg::THING_WEAPON, id, 1});
  for (const uint32_t id : {1110, 1110, 1120}) give(role, {vmsg::THING_EQUIPMENT, id, 1});
  for (const uint32_t id : {1001, 1002}) give(role, {vmsg::THING_FRAGMENT, id, 99});
  for (const uint32_t type : {0, 1, 2}) {
    for (const auto& row : the<CItemCfgMaster>().rows()) {
      if (row.itemtype() == type) give(role, item(row.itemid(), 99));
    }
  }
}

void makeVeteran(server::Role& role) {
  using namespace server;
  giveEverything(role);
  role.clear_stages();
  // giveEverything has set this bound to 30, so stages 0 to 29 get a record; 0, 3 and so on up to
  // 27 are the ten with a fight count of 0.
  for (uint32_t stage = 0; stage < role.player().newestwarmapid(); ++stage) {
    vmsg::CSWarMapInfo& record = *role.add_stages();
    record.set_score(3);
    record.set_fightcnt(stage % 3 == 0 ? 0 : 99);  // most have no fights left today
    record.set_boughtcnt(0);
    record.set_totalcnt(1);
  }
  role.set_newest_elite_stage(5);
  role.set_evolution(2 * rules::kStepsOfPage);
  role.set_arena_coins(50'000);
  role.set_stored_stamina(50);
  role.mutable_player()->mutable_monthcardinfo()->set_endtime(
      static_cast<int32_t>(now() + 30 * kSecondsOfDay));
  role.mutable_gold()->set_totalgoldbymoney(1000);
  vmsg::CSWeapon& inHand = *role.mutable_weapons()->mutable_playerweapon() = newWeapon(role, 310);
  inHand.set_level(10);
  role.mutable_player()->set_weaponcfgid(inHand.cfgid());
  role.clear_weapon_array();
  for (const uint32_t id : {920, 1120, 720}) {
    give(role, {vmsg::THING_WEAPON, id, 1});
    // last_thing has to be read before the next give, which brings another weapon.
    role.add_weapon_array(role.last_thing());
  }
  role.clear_worn();
  vmsg::CSEquipInfo& piece = *role.add_worn() = newEquipment(role, 1110);
  piece.set_level(10);
  for (const auto& part : the<DotaItemCfgMaster>().rows()) {
    if (part.dotaitemcolor() == 1) give(role, {vmsg::THING_PART, part.dotaitemid(), 20});
  }
  role.clear_refits();
  Refit& weapon = *role.add_refits();
  // Everything that step 0 of the weapon needs is mounted, and nothing beyond it.
  for (const auto& need : rules::refitStep(rules::PART_WEAPON, 0)->dotalvupneeds())
    weapon.add_mounted(need.dotaitemid());
  // Protobuf's _MAX is the last value itself, not one past it, hence the <=.
  for (int type = vmsg::DAILY_TARGET_TYPE_MIN; type <= vmsg::DAILY_TARGET_TYPE_MAX; ++type)
    count(role, static_cast<vmsg::DAILY_TARGET_TYPE>(type), 1);
}

void buyGenWeapon(server::Role& role, uint32_t weaponCfgID) {
  role.add_bought_gens(rules::kRandomGen);
  vmsg::CSGen& drawn = *role.mutable_drawn_gen();
  drawn.set_type(vmsg::GEN_WEAPON);
  drawn.set_param1(weaponCfgID);
  drawn.set_param2(10);  // its level
  drawn.set_cnt(1);
  drawn.set_costcoin(0);
}
