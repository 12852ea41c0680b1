/*
 * Plays through the screens of weapons as the player would: the library, levelling up, advancing,
 * refitting and the array. Most tests prepare a role on the server, open a screen, read what it
 * promises and then compare that with the screen and the stored role after the action. Changes
 * made on the server in the middle of a test are let through with finish before the next tap, so
 * that the screen works with the new state.
 */
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/ShownHit.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "Classes/game/firearms/info/WeaponInfoPanel.h"
#include "Classes/game/login/UserObj.h"
#include "server/roles/Profile.h"
#include "tests/arsenal/ArsenalTest.h"

namespace {

using server::item;
using server::Role;

class WeaponTest : public ArsenalTest {
protected:
  std::string card(const std::string& label) { return game.textOf("base_info_layout/" + label); }
  // No dialog reads as an empty text, so a test can also expect that none is open.
  std::string dialog() {
    return game.has("CommonDialog") ? game.textOf("CommonDialog/desc_txt") : "";
  }
};

TEST_F(WeaponTest, TheLibraryListsWhatIsOwnedAndThenEachWeaponThatIsNot) {
  enterGame([](Role& role) {
    inHand(role).set_level(10);
    addWeapon(role, kRevolver, 4);
    addWeapon(role, kPistolThreeStars, 27);
    addWeapon(role, kLauncher);
    server::give(role, {item(kTrigger, 2), item(kBarrel), server::coins(1000)});
  });
  enter(ENTRY_WEAPON_LIB);
  game.savePicture("weapon_library.png");

  // Four weapons are owned, counting the one in hand, but the launcher belongs under another tab.
  EXPECT_EQ(game.textOf("btn_0/num_txt"), "3");
  EXPECT_EQ(game.textOf("btn_1/tab_txt"), "Launchers");
  const auto& rows = list("CWeaponLibPanelNew/table").items();
  ASSERT_EQ(rows.size(), 3u);
  EXPECT_EQ(rows[0]->get<eng::ui::Widget>("item_1").get<eng::ui::Label>("name_txt").text(),
            "Copper Revolver");

  // The owned weapons come first, so this place in the last row holds one that the player lacks.
  // Its page opens, but offers no way to improve it.
  game.tap(rows[2]->get<eng::ui::Widget>("item_0"));
  finish();
  EXPECT_EQ(card("name_txt"), "Buzzing Bee");
  EXPECT_FALSE(game.has("do_up_btn"));
  game.savePicture("weapon_not_owned.png");

  tap("WeaponInfoPanel/close_btn");
  tap("btn_2");
  EXPECT_EQ(game.textOf("CWeaponLibPanelNew/name_txt"), "Long Icicle");
}

TEST_F(WeaponTest, AFullRackAndAnUnknownWeaponAreListed) {
  // Has to be announced before the role enters, since the weapon with the unknown id is met from
  // then on.
  expectComplaint("4711");
  enterGame([](Role& role) {
    addWeapon(role, kPistol);
    // This is the pistol added just above; the weapon in hand is kept apart from this list.
    role.mutable_weapons()->mutable_weapons(0)->set_cfgid(4711);
    while (server::freeWeaponPlaces(role) > 0) addWeapon(role, kRevolver);
  });
  enter(ENTRY_WEAPON_LIB);
  EXPECT_TRUE(the<CFireArmsObj>().isWeaponBagFull());
  EXPECT_EQ(game.textOf("btn_0/num_txt"), "100");
  game.savePicture("weapon_library_full.png");
}

TEST_F(WeaponTest, ALevelUpBringsWhatItsPreviewShowed) {
  // A bolt brings 100, so three bring 300. With 50 already there the pistol has 350 and reaches
  // level 4, with 49 it has 349 and stays at 3: this level takes exactly 350. The shotgun with the
  // same 350 stays at 3, since its levels take more.
  const struct {
    const char* what;
    uint32_t level, exp;
    server::Thing items;
    int weapons;  // each has eaten 1000
    const char* comesTo;
    uint32_t row = kPistol;
  } cases[] = {
      {"less than a level", 3, 0, item(kBolt, 3), 0, "Lv.3/10"},
      {"exactly a level", 3, 50, item(kBolt, 3), 0, "Lv.4/10"},
      {"one point less", 3, 49, item(kBolt, 3), 0, "Lv.3/10"},
      {"a weapon whose levels take more", 3, 50, item(kBolt, 3), 0, "Lv.3/10", kShotgun},
      {"many levels", 1, 0, item(kSpring, 9), 0, "Lv.7/10"},
      {"more than the cap takes", 8, 0, item(kGoldenGear, 6), 0, "Lv.10/10"},
      {"items and plain weapons", 1, 0, item(kBolt, 1), 3, "Lv.3/10"},
  };
  enterGame([](Role& role) { server::give(role, server::coins(100000)); });
  openFirstWeapon();
  for (const auto& each : cases) {
    // Names the case in each failure message, as all of them run in one test and one session.
    SCOPED_TRACE(each.what);
    changeRole([&](Role& role) {
      // What an earlier case left in the bag would be chosen too and spoil the expected level.
      role.mutable_bag()->clear_celllst();
      inHand(role).set_cfgid(each.row);
      inHand(role).set_level(each.level);
      inHand(role).set_exp(each.exp);
      server::give(role, each.items);
      if (each.weapons == 0) return;
      addWeapon(role, kThunderstorm, 9);  // one with two stars stays
      for (int i = 0; i < each.weapons; ++i) addWeapon(role, kRifle);
    });
    finish();
    tap("auto_sel_btn");
    EXPECT_EQ(card("lv_val_txt"), each.comesTo);
    const std::string attack = card("atk_val_txt");
    // Worked out from the price on the screen before the tap, so that the price shown is checked
    // against the one taken.
    const uint64_t coinsLeft = coins() - std::stoull(game.textOf("lv_up_layout/coin_txt"));
    game.savePicture("weapon_chosen.png");

    tap("do_lv_up_btn");
    // Only a meal with weapons in it asks for a confirmation first.
    if (each.weapons > 0) tap("yes_btn");
    game.savePicture("weapon_level_up.png");
    letEffectsEnd();
    EXPECT_EQ(card("lv_val_txt"), each.comesTo);
    EXPECT_EQ(card("atk_val_txt"), attack);
    EXPECT_EQ(coins(), coinsLeft);
    // The choice must be empty after the meal, or the next tap would offer things that are already
    // eaten.
    EXPECT_EQ(game.textOf("total_item_exp_tip_txt"), "0");
    // The client's own number must match what the server works out from the stored role.
    EXPECT_EQ(the<UserObj>().info.ATK, server::detailInfo(storedRole()).atk());
    // It is all that he has: his own page says the same.
    EXPECT_EQ(card("hit_val_txt"),
              std::to_string(shownHit(server::detailInfo(storedRole()).hitwithoutinitval())));
  }
  // There were five in the last case: the one in hand, the one with two stars and three rifles.
  // The rifles are eaten, and the automatic choice has left the other two.
  EXPECT_EQ(the<CFireArmsObj>().getWeaponBag().weapons_size(), 2);
  game.savePicture("weapon_info.png");
  tap("detail_info_btn");
  game.savePicture("weapon_details.png");
}

TEST_F(WeaponTest, MaterialsAreTickedUntilTheSlotsAreFull) {
  enterGame([](Role& role) {
    server::give(role, item(kBolt, 5));
    role.mutable_player()->set_coin(0);
    addWeapon(role, kRevolver);
  });
  openFirstWeapon();
  tap("lv_up_layout/cell_0");
  // Five bolts take five of the six slots, so the weapon in the last row does not fit and the
  // choice stays at 500.
  tick({0, 1, 2, 3, 4, 5});  // the weapon needs two slots
  EXPECT_EQ(the<CFireArmsObj>().getUpMaterials().exp(), 500u);
  // Taking the fifth bolt out leaves four, and the weapon then fills the remaining two slots.
  tick({4, 5});
  game.savePicture("weapon_materials.png");
  tap("ok_btn");
  EXPECT_EQ(game.textOf("lv_up_layout/coin_txt"), "500");

  // Going to the advance and back must not lose what was chosen.
  tap("advance_btn");
  tap("do_up_btn");
  EXPECT_EQ(game.textOf("lv_up_layout/coin_txt"), "500");
  tap("do_lv_up_btn");
  // The question about the weapon in the meal comes first, and the lack of coins is told only
  // after it has been answered with yes.
  EXPECT_EQ(dialog(), TextStr(220));
  tap("yes_btn");
  EXPECT_EQ(dialog(), TextStr(1103));
  tap("no_btn");

  changeRole([](Role& role) { server::give(role, server::coins(1000)); });
  finish();
  tap("do_lv_up_btn");
  tap("yes_btn");
  // Four of the five bolts and the revolver were eaten.
  EXPECT_EQ(heldItems(storedRole(), kBolt), 1u);
  EXPECT_EQ(storedRole().weapons().weapons_size(), 0);
}

TEST_F(WeaponTest, TheChoiceSurvivesAChangedBagAndARefusalAndIsEatenOnce) {
  enterGame([](Role& role) { server::give(role, {item(kBolt, 4'000'000), server::coins(1000)}); });
  openFirstWeapon();
  tap("lv_up_layout/cell_0");
  // Three single bolts far down the list, taken from a pile of four million.
  tick({7, 8, 9});
  changeRole([](Role& role) {
    // Leaves two bolts. The third one ticked is gone and must drop out of the choice, while the
    // new springs must not slip into it: two bolts make 200.
    server::take(role, item(kBolt, 3'999'998));
    server::give(role, item(kSpring, 2));
  });
  finish();
  tap("ok_btn");
  EXPECT_EQ(game.textOf("total_item_exp_tip_txt"), "200");

  changeRole([](Role& role) { role.mutable_player()->set_coin(0); });
  finish();
  // The client believes that it can pay and sends the request, while the server has no coins for
  // it and refuses. The choice must outlast that refusal.
  the<UserObj>().updateCoin(1000);  // as if the news had not come yet
  game.tap("do_lv_up_btn");
  waitForRefusal(vmsg::CMD_WEAPON_LEVEL_UP);
  tap("yes_btn");
  EXPECT_EQ(game.textOf("total_item_exp_tip_txt"), "200");

  changeRole([](Role& role) { server::give(role, server::coins(1000)); });
  finish();
  // Clears the record of what was sent, so that the refused request is not counted below.
  game.forget();
  game.tap("do_lv_up_btn");
  // The second tap comes before the answer to the first. Just one request may go out, and the 200
  // coins are taken once: 1000 becomes 800.
  game.tap("do_lv_up_btn");
  finish();
  EXPECT_EQ(timesSent(vmsg::CMD_WEAPON_LEVEL_UP), 1);
  EXPECT_EQ(coins(), 800u);
}

TEST_F(WeaponTest, WithNothingToFeedThePlayerIsToldAndOfferedParts) {
  enterGame();
  openFirstWeapon();
  tap("do_lv_up_btn");
  EXPECT_EQ(dialog(), TextStr(207));
  tap("yes_btn");
  tap("lv_up_layout/cell_3");
  game.savePicture("weapon_materials_none.png");
  tap("ok_btn");

  // The server stands still from here until its step is put back below, so Escape is pressed while
  // the answer is still out. Both panels must be there in the end.
  game.keepInStep([] {});  // a slow answer must not follow him into another place
  game.tap("auto_sel_btn");
  game.hit("Escape");
  game.run(0.5);
  game.keepInStep([this] { stepServer(); });
  finish();
  EXPECT_TRUE(game.has("ItemLackPanel"));
  EXPECT_TRUE(game.has("WeaponInfoPanel"));
  game.savePicture("prompt_item.png");
}

TEST_F(WeaponTest, AnAdvanceNeedsItsLevelAndMaterialsAndBringsWhatItShowed) {
  uint64_t kept = 0;
  enterGame([&](Role& role) {
    inHand(role).set_cfgid(kPistolThreeStars);
    inHand(role).set_level(34);
    // Of the two copies the one at level 5 must survive, so the advance has to use up the one at
    // level 2.
    kept = addWeapon(role, kPistolThreeStars, 5);
    addWeapon(role, kPistolThreeStars, 2);
    // One scope short, and the level is one short as well. The level is told first, and the
    // materials only once the level is reached.
    server::give(role, {item(kStock, 7), item(kScope, 4)});
    role.mutable_player()->set_coin(20000);
  });
  openFirstWeapon();
  tap("advance_btn");
  game.savePicture("weapon_advance.png");
  tap("do_adv_btn");
  EXPECT_EQ(dialog(), "Weapon level 35 needed");
  tap("yes_btn");

  changeRole([](Role& role) { inHand(role).set_level(35); });
  finish();
  tap("do_adv_btn");
  EXPECT_EQ(dialog(), TextStr(201));
  tap("yes_btn");

  changeRole([](Role& role) { server::give(role, item(kScope)); });
  finish();
  // The attack promised for the next star. It must come back in the panel of success, on the card
  // and, as the present value, in the advance view.
  const std::string attack = game.textOf("atk_val_1");
  tap("do_adv_btn");
  game.savePicture("weapon_advanced.png");
  EXPECT_EQ(game.textOf("atk_val_txt_1"), attack);
  tap("do_close");
  letEffectsEnd();
  EXPECT_EQ(card("atk_val_txt"), attack);
  // The level is kept, and the advance raises only the cap, from 35 to 40.
  EXPECT_EQ(card("lv_val_txt"), "Lv.35/40");
  EXPECT_EQ(game.textOf("atk_val_0"), attack);

  const Role role = storedRole();
  EXPECT_EQ(role.player().weaponcfgid(), kPistolFourStars);
  // The advance has cost 18000 of the 20000 coins.
  EXPECT_EQ(role.player().coin(), 2000u);
  ASSERT_EQ(role.weapons().weapons_size(), 1);
  EXPECT_EQ(role.weapons().weapons(0).weaponguid(), kept);
}

TEST_F(WeaponTest, TheLastStepIsToldOnce) {
  enterGame([](Role& role) { inHand(role).set_cfgid(kPistolAtTheTop); });
  openFirstWeapon();
  tap("advance_btn");
  EXPECT_EQ(dialog(), TextStr(218));
  tap("yes_btn");
  // Closing the message must not bring up a second one.
  EXPECT_EQ(dialog(), "");
  game.savePicture("weapon_last_step.png");
  tap("do_adv_btn");
  EXPECT_EQ(dialog(), TextStr(218));  // and nothing of its level
}

TEST_F(WeaponTest, ARefitBringsTheColourThatItShowed) {
  // One trigger too few: the step takes four crystals and two triggers, and the bag is empty after
  // it.
  enterGame([](Role& role) { server::give(role, {item(kGreenCrystal, 4), item(kTrigger)}); });
  openFirstWeapon();
  EXPECT_FALSE(game.has("refit_btn"));
  // The button is hidden in the ordinary view, so the test shows it to reach the screen behind it.
  game.find("refit_btn")->setVisible(true);
  tap("refit_btn");
  game.savePicture("weapon_refit.png");
  tap("do_refit_btn");
  EXPECT_EQ(dialog(), TextStr(201));
  tap("yes_btn");

  changeRole([](Role& role) { server::give(role, item(kTrigger)); });
  finish();
  const std::string attack = game.textOf("refit_layout/atk_val_1");
  const uint64_t coinsLeft = coins();
  tap("do_refit_btn");
  EXPECT_EQ(game.textOf("color_txt_0"), "Green weapon");
  EXPECT_EQ(card("atk_val_txt"), attack);
  Role role = storedRole();
  EXPECT_EQ(inHand(role).quality(), 2u);
  EXPECT_EQ(the<UserObj>().info.ATK, server::detailInfo(role).atk());
  EXPECT_EQ(role.bag().celllst_size(), 0);
  // A refit takes materials but no coins.
  EXPECT_EQ(role.player().coin(), coinsLeft);

  // At this quality no further refit is left, so the button answers with a message instead.
  changeRole([](Role& role) { inHand(role).set_quality(5); });
  finish();
  tap("do_up_btn");
  tap("refit_btn");
  EXPECT_EQ(dialog(), TextStr(217));
  tap("yes_btn");
  EXPECT_EQ(dialog(), "");  // told once
  game.savePicture("weapon_best_colour.png");
}

TEST_F(WeaponTest, TheArrayTakesOneWeaponOfEachTypeAndStrengthensTheHero) {
  enterGame([](Role& role) {
    role.mutable_player()->set_level(15);
    addWeapon(role, kRifle, 9);
    addWeapon(role, kShotgun, 8);
    addWeapon(role, kLaser, 7);
    addWeapon(role, kRevolver, 6);
  });
  // A reference, so later checks see each change, while health below is a copy of the value before
  // any weapon is in the array.
  const UserInfo& user = the<UserObj>().info;
  const uint32_t health = user.HP;
  const auto offered = [this] {
    std::vector<std::string> names;
    for (const auto& row : list("WeaponSelPanel/table").items())
      names.push_back(row->get<eng::ui::Label>("name_txt").text());
    return names;
  };
  const auto choose = [this](size_t row) {
    game.tap(*list("WeaponSelPanel/table").item(row));
    finish();
  };
  using testing::ElementsAre;

  enter(ENTRY_WEAPON_ARRAY);
  tap("weapon_1/weapon_bg");
  game.savePicture("array_choice.png");
  // The revolver is missing because its type is the one in hand.
  EXPECT_THAT(offered(), ElementsAre("Old Rifle", "Barn Door", "Sunbeam"));
  choose(0);
  game.savePicture("array.png");
  EXPECT_EQ(game.textOf("add_txt"), "Weapon attack +1%, health +1%, defence +1%");
  EXPECT_GT(user.HP, health);
  EXPECT_EQ(user.weaponArr.at(1).weapon.cfgid(), kRifle);

  tap("weapon_2/weapon_bg");
  // The rifle in cell 1 now bars its whole type, and with it the Barn Door.
  EXPECT_THAT(offered(), ElementsAre("Sunbeam"));
  tap("WeaponSelPanel/close_btn");

  tap("weapon_0/weapon_bg");
  // Cell 0 is the weapon in hand, which can be exchanged but not taken out.
  EXPECT_FALSE(game.has("unload_btn"));
  tap("change_btn");
  // Here the type in hand is allowed, as it would be replaced, but the type that lies in cell 1 is
  // not.
  EXPECT_THAT(offered(), ElementsAre("Sunbeam", "Copper Revolver"));
  choose(1);
  EXPECT_EQ(user.weaponCfgID, kRevolver);
  EXPECT_EQ(user.ATK, server::detailInfo(storedRole()).atk());

  tap("weapon_1/weapon_bg");
  game.savePicture("array_weapon.png");
  tap("change_btn");
  // The cell's own type does not count against it, so the Barn Door may take the place of the
  // rifle.
  EXPECT_THAT(offered(), ElementsAre("Barn Door", "Sunbeam"));
  choose(0);
  tap("weapon_1/weapon_bg");
  tap("unload_btn");
  // With the array empty again its bonus must be gone to the last point, although another weapon
  // is in hand by now.
  EXPECT_EQ(user.HP, health);

  tap("weapon_3/weapon_bg");
  EXPECT_EQ(game.textOf("CWeaponArrOpenPanel/desc_txt"), "Opens at level 25.");
  game.savePicture("array_locked.png");
  tap("cancel_btn");
  tap("rule_btn");
  game.savePicture("array_rules.png");
}

TEST_F(WeaponTest, PlacesThatTheServerDoesNotTellAreLocked) {
  // At this level the last place is open, so the first tap brings the choice of weapons.
  enterGame([](Role& role) { role.mutable_player()->set_level(60); });
  enter(ENTRY_WEAPON_ARRAY);
  tap("weapon_4/weapon_bg");
  game.savePicture("array_choice_none.png");
  tap("WeaponSelPanel/close_btn");

  vmsg::CSWeaponInBattleRsp array = the<CFireArmsObj>().getWeaponInBattleInfo();
  // Drops the last place from a copy of the server's answer and hands that to the client directly.
  // The same tap must now say that the place is locked, instead of relying on an entry that is not
  // there.
  array.mutable_inbattleweapons()->RemoveLast();
  the<CWeaponLibControl>().doWeaponInBattleRsp(array);
  tap("weapon_4/weapon_bg");
  EXPECT_TRUE(game.has("CWeaponArrOpenPanel"));
}

}  // namespace
