// Floating tips, and what asks the player before something is spent.
#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/CfgMaster/VIPLvCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/tips/PromptPayPanel.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/rules/Vip.h"
#include "engine/app/Clock.h"
#include "engine/app/View.h"
#include "tests/kit/Stage.h"

using testing::Contains;
using testing::HasSubstr;

namespace {

class Tips : public Stage {
protected:
  Tips() {
    CCfgLoader().LoadAllCfg();
    game.run(1);  // until the game has looked at the clock
  }

  // How many labels of the scene hold the text.
  static int count(const std::string& text) { return count(*BaseScene::running(), text); }
  // A label counts as 1 or 0 and is not searched further, other nodes add up their children. The
  // text may be part of a longer one, so 500 is also found in a label with a sign or a name around
  // it.
  static int count(const eng::Node& node, const std::string& text) {
    const auto* const label = dynamic_cast<const eng::ui::Label*>(&node);
    if (label) return label->text().find(text) != text.npos;
    int found = 0;
    for (const eng::Ref<eng::Node>& child : node.children()) found += count(*child, text);
    return found;
  }

  CPopTipLayer& tips = the<CPopTipLayer>();
  UserInfo& user = the<UserObj>().info;
};

class Prompts : public Tips {
protected:
  int spent = 0;
  eng::Object owner;
  // Refers to owner and spent, which are declared before it and so outlive it.
  const eng::Handler<> spend{&owner, [this] { ++spent; }};
  TipControl& control = the<TipControl>();
};

}  // namespace

TEST_F(Tips, ErrorsPileUpToSixAndVanish) {
  // Three more than fit at once: of nine errors only six are on the screen.
  for (int i = 0; i < 9; ++i) tips.ShowErrorStr("Try again");
  EXPECT_EQ(count("Try again"), 6);
  game.run(1);
  game.savePicture("prompt_errors.png");
  game.run(1.5);
  EXPECT_EQ(count("Try again"), 0);

  // What was on its way when the scene changed does not stay in the next one.
  tips.ShowErrorStr("Old news");
  enter(eng::make<EmptyScene>());
  // Must not bring back the error that was shown in the scene before.
  tips.ShowErrorStr("Fresh news");
  EXPECT_EQ(count("Old news"), 0);
  EXPECT_EQ(count("Fresh news"), 1);
}

TEST_F(Tips, NoticesWaitForEachOther) {
  tips.ShowNotifyStr("First");
  // The percent signs show that a notice is printed as it stands and never read as a format.
  tips.ShowNotifyStr("%s%n second");
  // A notice takes more than 6 and less than 13 seconds. At 6 the first still runs and the second
  // has not begun, at 13 the second has taken over, and at 26 both are gone.
  game.run(6);
  EXPECT_EQ(count("First"), 1);
  EXPECT_EQ(count("%s%n second"), 0);
  game.savePicture("prompt_notice.png");
  game.run(7);
  EXPECT_EQ(count("%s%n second"), 1);
  game.run(13);
  EXPECT_EQ(count("%s%n second"), 0);
}

TEST_F(Tips, NoticesThatWaitedGoOnInTheNextSceneInTheirOrder) {
  for (const char* text : {"First", "Second", "Third"}) tips.ShowNotifyStr(text);
  // The first notice is on the screen and goes with its scene, the other two wait and are carried
  // over. A new notice then queues behind them.
  enter(eng::make<EmptyScene>());
  game.step(2);
  EXPECT_EQ(count("Second"), 1);
  tips.ShowNotifyStr("Fourth");
  for (const char* text : {"Second", "Third", "Fourth"}) {
    EXPECT_EQ(count(text), 1) << text;
    // Long enough for one notice to finish and the next to start, but too short for two.
    game.run(12.5);
  }
}

TEST_F(Tips, AwardsRiseOneAfterTheOther) {
  tips.ShowAwardTip(vmsg::THING_COIN, 0, 500);
  // An amount of zero makes no tip and holds up no other. It only leaves the line in the log that
  // is checked at the end.
  tips.ShowAwardTip(vmsg::THING_COIN, 0, 0);
  tips.ShowAwardTip(vmsg::THING_GOLD, 0, 20);
  EXPECT_EQ(count("500"), 1);
  game.run(1.6);  // the first one grows for 0.8 s and rises for 0.5 s
  EXPECT_EQ(count("500"), 0);
  game.run(0.8);
  EXPECT_THAT(game.log(), Contains(HasSubstr("cnt <= 0")));
}

TEST_F(Tips, AfterARestOfThreeSecondsTheOldOnesAreCleared) {
  for (int i = 0; i < 6; ++i) tips.ShowAwardTip(vmsg::THING_COIN, 0, 500);
  game.run(2);
  // Comes two seconds after the last award, which is too short a rest, so the awards still on
  // their way stay.
  tips.ShowTipStr("Soon");
  EXPECT_EQ(count("500"), 5);
  game.run(2);
  EXPECT_EQ(count("500"), 2);
  game.run(2.5);
  // Now 4.5 seconds have passed since the last tip was asked for. That is more than three, so the
  // two awards left over are removed before the new tip appears.
  tips.ShowTipStr("Later");
  EXPECT_EQ(count("500"), 0);
  EXPECT_EQ(count("Later"), 1);
}

TEST_F(Tips, FloatInTheMiddleAlsoOverAPanel) {
  BasePanel panel("ui_v2/rmb_shop_panel.ExportJson");
  panel.open();
  game.run(1);
  the<Global>().showPopEff("ut00028");
  the<Global>().showFpUpEff(123456, 123999);
  tips.ShowAwardTip(vmsg::THING_COIN, 0, 123456);
  tips.ShowAwardTip(vmsg::THING_GOLD, 0, 7);
  tips.ShowNotifyStr("The whole server hears of it");
  game.run(0.7);
  game.savePicture("prompt_over_panel.png");
  const auto floating = the<Global>().getScenePopLayer()->children();
  // Five calls above, five nodes in the layer. All are centred on the visible screen, and only
  // their heights may differ.
  EXPECT_EQ(floating.size(), 5u);
  for (const auto& each : floating) {
    EXPECT_TRUE(each->isVisible());
    EXPECT_EQ(each->position().x, eng::view().visibleMiddle().x);
  }
}

TEST_F(Tips, TheFightPowerRollsOnlyUpwards) {
  // No gain, so nothing is shown. From 100 to 130 the node with tag 77 appears and removes itself
  // within three seconds.
  the<Global>().showFpUpEff(100, 100);
  EXPECT_FALSE(the<Global>().getScenePopLayer()->childByTag(77));
  the<Global>().showFpUpEff(100, 130);
  game.run(1);
  EXPECT_TRUE(the<Global>().getScenePopLayer()->childByTag(77));
  game.run(2);
  EXPECT_FALSE(the<Global>().getScenePopLayer()->childByTag(77));
}

TEST_F(Tips, AnItemFliesInAndItsEffectCleansUp) {
  constexpr char kFile[] = "effect/ut00025/ut00025.ExportJson";
  the<Global>().showAdvItemEff(vmsg::THING_COIN, 0);
  // The tag 76 is used twice, for the effect in the layer and for the item's icon within the
  // effect.
  eng::Node* const effect = the<Global>().getScenePopLayer()->childByTag(76);
  ASSERT_TRUE(effect);
  EXPECT_TRUE(eng::armatures().isLoaded(kFile));
  ASSERT_TRUE(effect->childByTag(76));
  EXPECT_FALSE(effect->childByTag(76)->isVisible());  // until the animation's mark
  EXPECT_THAT(effects(), Contains("sound/ut00025.ogg"));

  // The reference keeps the icon alive after the effect has been removed, so that its visibility
  // can still be read.
  const eng::Ref<eng::Node> icon = effect->childByTag(76);
  game.run(10);
  EXPECT_TRUE(icon->isVisible());
  EXPECT_FALSE(the<Global>().getScenePopLayer()->childByTag(76));
  EXPECT_FALSE(eng::armatures().isLoaded(kFile));
}

TEST_F(Prompts, CoinsEitherSufficeOrAreOffered) {
  // Both numbers are too large for a signed 32-bit integer. Cut to 32 bits, 5000000000 would
  // become 705032704, and the player would seem too poor for a price of 4000000000.
  user.coin = 5000000000;
  EXPECT_TRUE(control.CoinCostTip(4000000000u));
  user.coin = 99;
  // Having exactly the price is enough. One coin less leads to the question, and Yes there leads
  // to the panel that sells coins.
  EXPECT_TRUE(control.CoinCostTip(99));
  EXPECT_FALSE(the<CommonDialog>().isOpen());
  EXPECT_FALSE(control.CoinCostTip(100));
  game.tap("yes_btn");
  EXPECT_TRUE(game.has("BuyCoinPanel"));
}

TEST_F(Prompts, GoldIsSpentOnlyWhenThePlayerAgrees) {
  user.gold = 70;
  // True means that the gold suffices and the player is being asked, not that anything was spent.
  // The price fills the first %u and the arguments the others, %% becomes one percent sign, and
  // the remaining specifiers stay as plain text.
  EXPECT_TRUE(control.GoldCostTip(70, spend, "%u gold for %u of %u? %s%n 100%%", 3, 5));
  game.step();
  EXPECT_EQ(game.textOf("desc_txt"), "70 gold for 3 of 5? %s%n 100%");
  EXPECT_EQ(spent, 0);
  game.tap("yes_btn");
  EXPECT_EQ(spent, 1);

  EXPECT_FALSE(control.GoldCostTip(100, spend));
  game.step();
  // 100 are needed and 70 are there, so the prompt speaks of the missing 30. The handler is not
  // called.
  EXPECT_THAT(game.textOf("prompt_txt"), HasSubstr("30"));
  game.savePicture("prompt_gold.png");
  EXPECT_EQ(spent, 1);
}

TEST_F(Prompts, StaminaHasADailyLimit) {
  user.gold = 100000;
  user.manualBuyLimit = 2;
  // One purchase of two is left, so the dialog asks. With both used up, the pay prompt opens
  // instead of the dialog.
  user.manualBuyCount = 1;
  control.LowManualBuyTip(spend);
  EXPECT_TRUE(the<CommonDialog>().isOpen());
  game.savePicture("prompt_stamina.png");
  the<CommonDialog>().close();
  user.manualBuyCount = 2;
  control.LowManualBuyTip(spend);
  EXPECT_FALSE(the<CommonDialog>().isOpen());
  EXPECT_TRUE(control.getPromptPayPanel().isOpen());
  game.savePicture("prompt_vip.png");
}

TEST_F(Prompts, ThePayPromptFollowsTheVipLevel) {
  PromptPayPanel& panel = control.getPromptPayPanel();
  panel.openWithDiffGold(30);
  game.step();
  EXPECT_TRUE(game.has("cell_0"));
  EXPECT_FALSE(game.has("cell_4"));
  EXPECT_TRUE(game.has("vip_intro_layout"));

  const auto& levels = the<VIPLvCfgMaster>().rows();
  // The highest level of the table and a level far beyond it are treated alike: there is no next
  // level to advertise, so the top layout replaces the introduction.
  for (const unsigned level : {levels[levels.size() - 1].viplv(), 4000000000u}) {
    user.VIPLv = level;
    panel.openWithVIPModule(2);
    game.step();
    EXPECT_FALSE(game.has("vip_intro_layout"));
    EXPECT_TRUE(game.has("vip_top_layout"));
    game.savePicture("prompt_vip_top.png");
  }
}

TEST_F(Prompts, ThePayPromptPromisesMoreAtTheNextVipLevel) {
  PromptPayPanel& panel = control.getPromptPayPanel();
  for (const unsigned module : {2, 3, 4, 6, 7, 9, 10}) {
    for (const int level : {0, 1, 2, 5, 9}) {
      user.VIPLv = static_cast<unsigned>(level);
      panel.openWithVIPModule(module);
      // The prompt advertises the next level. A player at level 2 reads VIP 3 and the value that
      // the rules give for level 3.
      const unsigned value = rules::vipPrivilege(module, user.VIPLv + 1);
      // Makes sure that the next level is worth more for this module, since otherwise the promise
      // in the prompt would be empty.
      EXPECT_GT(value, rules::vipPrivilege(module, user.VIPLv)) << module;
      EXPECT_THAT(game.textOf("prompt_txt"), AllOf(HasSubstr("VIP " + std::to_string(level + 1)),
                                                   HasSubstr(std::to_string(value))));
    }
  }
}

TEST_F(Tips, ComeAtOnceAfterTheClockWasSetBack) {
  tips.ShowTipStr("Before");
  // The time of the last tip now lies an hour in the future. A tip that waited for that moment
  // would not show and vanish within seconds.
  eng::clock().advance(-3600);
  for (int i = 0; i < 5; ++i) {
    game.run(3);
    tips.ShowTipStr("After");
  }
  // A null text is accepted and shows nothing.
  tips.ShowTipStr(nullptr);
  game.run(2);
  // Each tip came at once and was gone before this check. Tips held back by the clock would still
  // be around.
  EXPECT_EQ(count("After"), 0);
}
