/*
 * Checks that a piece put on, a weapon taken in hand and one put into the array outside a fight
 * are what the hero has in the next stage. The changes go out through the controls as requests and
 * are settled before the stage starts, and the hero's health and weapons are then compared with
 * them.
 */
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/rules/Gear.h"
#include "tests/player/Belongings.h"
#include "tests/player/FightTest.h"

namespace {

using NextFightTest = FightTest;

TEST_F(NextFightTest, TheHeroHasWhatWasPutOnAndArranged) {
  uint64_t mail = 0, revolver = 0, rifle = 0;
  enterGame([&](server::Role& role) {
    role.mutable_player()->set_level(5);
    mail = carry(role, kMail);
    revolver = addWeapon(role, kRevolver);
    rifle = addWeapon(role, kRifle);
  });
  const uint64_t health = the<UserObj>().info.HP;
  the<BagControl>().sendTakeOnEquipRqst(the<BagControl>().getIdxByEquipGUID(mail));
  the<CWeaponLibControl>().getProxy().sendWeaponChangeRqst(revolver);
  the<CWeaponLibControl>().getProxy().sendChangeWeaponInBattleRqst(0, 0, rifle);
  settle();

  the<CLevelControl>().enterStage(1);
  waitForFight();
  // The mail's value is added first, and the sum is then raised by the 1% that one weapon in the
  // array brings.
  EXPECT_EQ(hero().getMaxHP(), (health + rules::equipValue(kMail, 1, 1)) * 101 / 100);
  EXPECT_EQ(hero().getWeaponCfgID(), kRevolver);
  game.tap("change_weapon_btn");
  EXPECT_EQ(hero().getWeaponCfgID(), kRifle);
}

}  // namespace
