// Medicine, refills and revival, from the bag and for money.
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/game/fight/flight/CBullet.h"
#include "Classes/game/fight/hud/CFightWeaponArrLayout.h"
#include "Classes/game/fight/scene/Battleground.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/game/warmap/result/CFailPanel.h"
#include "server/roles/Awards.h"
#include "tests/player/Belongings.h"
#include "tests/player/FightTest.h"

using namespace eng;

// Lets the hero run short of medicine, bullets or life in the first stage and follows how he is
// supplied: from the bag, for gold or coins, or not at all, which loses the fight. Each test sets
// the server's role up before the fight, so it is known which supply is the last one. The checks
// compare the hero, the labels and the tally with the bag stored on the server.
class SuppliesTest : public FightTest {
protected:
  // In the first stage, with so many of the item and nothing else in the bag.
  void enterWith(uint32_t item, uint32_t count) {
    enterStage(1, [=](server::Role& role) {
      // Whatever the role already owns of the item is taken away first, so that the count given
      // next is exact.
      take(role, server::item(item, static_cast<uint32_t>(held(role, vmsg::THING_ITEM, item))));
      give(role, {server::item(item, count), server::gold(500), server::coins(50000)});
    });
  }
  uint64_t stored(uint32_t item) { return held(storedRole(), vmsg::THING_ITEM, item); }

  // Leaves a tenth of a second of fire and shoots for a whole one. The fire is still held
  // afterwards, so a test that wants it to stop has to release it.
  void runDry() {
    holdFire();
    hero().gun().setBulletTime(0.1f);
    game.run(1);
  }
  void expectLoss() {
    waitForReply(vmsg::CMD_WAR_MAP_END);
    EXPECT_TRUE(the<CLevelControl>().getFailPanel().isOpen());
  }
};

TEST_F(SuppliesTest, MedicineHealsTwoFifthsAndMoreIsBoughtWhileAllRests) {
  const uint32_t medicine = ConstHelper(CONST_MEDICINE_ITEM);
  enterWith(medicine, 1);
  const uint64_t full = hero().getMaxHP();
  hero().setHP(10);
  game.tap("medical_btn");
  // Two fifths of the full health are added, rounded down: with 1000 at most, 10 becomes 410.
  EXPECT_EQ(hero().getHP(), 10 + full * 2 / 5);
  settle();
  EXPECT_EQ(stored(medicine), 0u);

  holdFire();
  const LiveList<CBullet>& bullets = scene().field().bullets.getHeroBullets();
  ASSERT_TRUE(game.waitFor([&] { return !bullets.empty(); }, 2));
  // The one medicine is gone, so this tap opens the offer to buy and halts the fight.
  game.tap("medical_btn");
  // The reference keeps the bullet alive, so its place can still be compared after the wait.
  const Ref<CBullet> bullet = &*bullets.begin();
  const Point inTheAir = bullet->position();
  holdFire(false);
  game.run(1);
  game.savePicture("fight_buy_medicine.png");
  EXPECT_EQ(bullet->position(), inTheAir);

  game.tap("buy_ten_btn");
  settle();
  EXPECT_FALSE(scene().isFightPaused());
  EXPECT_EQ(game.textOf("medicine/num_txt"), "10");
  // One point below the maximum, where two fifths would lead far beyond it: the health has to stop
  // at full.
  hero().setHP(full - 1);
  game.tap("medical_btn");
  EXPECT_EQ(hero().getHP(), full);
  EXPECT_EQ(scene().tally().medicineUses, 2u);
}

// The answer to the first one holds a bag from before the second.
TEST_F(SuppliesTest, ABagThatIsOlderBringsNoMedicineBack) {
  enterWith(ConstHelper(CONST_MEDICINE_ITEM), 2);
  bool isServed = true;
  // The server moves along with the game just while isServed is set, so the test can hold it back
  // and step it by hand.
  game.keepInStep([&] {
    if (isServed) stepServer();
  });
  const std::string answer = "[trace]recv cmd " + std::to_string(vmsg::CMD_HEARTBEAT);
  const auto hears = [&] { return std::ranges::count(game.log(), answer) > 0; };
  game.forget();
  the<LoginControl>().getProxy().sendHeartBeatRqst();
  ASSERT_TRUE(game.waitFor(hears, 2));  // from now on it hears nothing for some frames
  // The order matters. The first use is sent and the server answers it in a single step, then the
  // second use is made before that answer is read. The answer still counts one medicine, and the
  // label must stay at 0 all the same.
  isServed = false;
  game.tap("medical_btn");
  stepServer();
  game.tap("medical_btn");
  game.run(1);
  EXPECT_EQ(game.textOf("medicine/num_txt"), "0");
  // The server now gets to the second use as well, and both sides can come to rest.
  isServed = true;
  settle();
  EXPECT_EQ(scene().tally().medicineUses, 2u);
}

TEST_F(SuppliesTest, RefillsComeFromTheBagThenCostGoldAndRefusingOneLoses) {
  enterWith(vmsg::ITEM_ID_BULLETS, 1);
  runDry();
  // A refill from the bag needs no question, so the held fire simply goes on.
  EXPECT_TRUE(hero().isShooting());
  EXPECT_FALSE(hero().gun().isEmpty());
  EXPECT_EQ(stored(vmsg::ITEM_ID_BULLETS), 0u);

  const uint32_t gold = the<UserObj>().info.gold;
  runDry();
  // Released while the offer is open, so the refilled gun isn't emptied again at once.
  holdFire(false);
  ASSERT_TRUE(scene().isFightPaused());
  game.savePicture("fight_refill.png");
  game.tap("fill_btn");
  game.run(1);
  game.tap("yes_btn");
  settle();
  EXPECT_FALSE(hero().gun().isEmpty());
  EXPECT_LT(the<UserObj>().info.gold, gold);
  // The one from the bag and the one for gold both count.
  EXPECT_EQ(scene().tally().bulletRefills, 2u);

  runDry();
  game.tap("cancel_btn");
  expectLoss();
}

TEST_F(SuppliesTest, ABeamThatRunsDryDuringASpecialLetsItEndAndStaysInHand) {
  enterStage(1, [](server::Role& role) {
    role.mutable_bag()->clear_celllst();
    role.mutable_player()->set_level(5);  // which opens a second place
    role.add_weapon_array(addWeapon(role, kLaser));
    give(role, {server::item(vmsg::ITEM_ID_BULLETS, 1)});
  });
  game.tap("weapon_bg_1");
  holdFire();
  // The bag holds a single refill. The first round uses it up, and the second finds none and has
  // to end in the offer to buy.
  for (const bool hasRefill : {true, false}) {
    hero().setEP(hero().getMaxEP());
    game.run(7);  // the special rests
    CFightWeaponArrLayout::BulletVals magazines;
    // The other magazines are emptied too, so there is no loaded weapon to change to.
    for (int weapon = 0; weapon <= 2; ++weapon) magazines.Add(0);
    scene().hud().weaponBar().updateCellsByVec(magazines);
    // The beam has 0.2 seconds left and 0.4 pass after the tap, so it runs dry while the special
    // is still going on.
    hero().gun().setBulletTime(0.2f);
    game.tap("trick_layout/skill_button");
    game.run(0.4);
    EXPECT_TRUE(hero().gun().isEmpty());
    EXPECT_TRUE(hero().GetCurSkillCell());
    // What is waited for differs by round: a filled gun when there was a refill, else the button
    // of the offer.
    const auto isServed = [&] {
      return hasRefill ? !hero().gun().isEmpty() : game.has("fill_btn");
    };
    ASSERT_TRUE(game.waitFor(isServed, 3));
    EXPECT_EQ(hero().gun().row()->cfgid(), kLaser);
    EXPECT_EQ(hero().isShooting(), hasRefill);
  }
}

TEST_F(SuppliesTest, TheFallenHeroIsRevivedOrLosesWhenTheCountRunsOut) {
  enterWith(vmsg::ITEM_ID_RELIVE, 1);
  hero().setEP(20);
  kill(hero());
  // Medicine must not bring back the dead; the health of 0 checked below shows that the tap did
  // nothing.
  game.tap("medical_btn");
  ASSERT_TRUE(game.waitFor([this] { return game.has("revive_btn"); }, 5));
  EXPECT_EQ(hero().getHP(), 0u);
  game.savePicture("fight_revival.png");

  game.tap("revive_btn");
  waitForReply(vmsg::CMD_WAR_MAP_RELIVE);
  EXPECT_EQ(hero().getHP(), hero().getMaxHP());
  // The revival fills the health but takes the 20 energy he had left.
  EXPECT_EQ(hero().getEP(), 0u);
  EXPECT_TRUE(hero().getIsInvincible());
  const float x = hero().position().x;
  steer({-1, 0});
  game.run(0.3);
  steer({});
  EXPECT_LT(hero().position().x, x);

  // A revived hero can't be hurt for a while, so the second death has to wait until that is over.
  ASSERT_TRUE(game.waitFor([] { return !hero().getIsInvincible(); }, 10));
  // The only item is spent. The new offer is left unanswered and runs out, which loses the fight.
  kill(hero());
  expectLoss();
}

TEST_F(SuppliesTest, ARevivalWaitsWhileThePlayerBuysTheGoldForIt) {
  enterStage(1, [](server::Role& role) {
    // Neither the item nor gold is there, so the tap on the revival has to lead to the shop.
    role.mutable_bag()->clear_celllst();
    role.mutable_gold()->set_gold(0);
  });
  kill(hero());
  ASSERT_TRUE(game.waitFor([this] { return game.has("revive_btn"); }, 5));
  game.tap("revive_btn");
  game.run(1);
  game.tap("charge_btn");
  waitForReply(vmsg::CMD_GOLD_QUERY_STORE);
  // Longer than the ten seconds of the offer. The count must stand still while the shop is open,
  // or the hero would be lost during the purchase.
  game.run(15);
  game.savePicture("fight_revival_shop.png");
  game.tap(*dynamic_cast<ui::ListView&>(*game.find("table")).item(1)->find("item_0"));
  waitForReply(vmsg::CMD_GOLD_BUY_STORE);
  game.run(1);
  settle();
  closePanels();

  // The same offer is still there after the shop has closed, and now the gold for it is too.
  game.tap("revive_btn");
  game.run(1);
  game.tap("yes_btn");
  waitForReply(vmsg::CMD_WAR_MAP_RELIVE);
  EXPECT_FALSE(hero().checkIsDied());
}
