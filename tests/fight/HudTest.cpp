// The widgets over a fight, each by itself.
#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/hud/CAutoFightLayer.h"
#include "Classes/game/fight/hud/CBossWarning.h"
#include "Classes/game/fight/hud/CFightBossHeadUI.h"
#include "Classes/game/fight/hud/CFightHeroHeadUI.h"
#include "Classes/game/fight/hud/CFightHitLayout.h"
#include "Classes/game/fight/hud/CFightMedicalLayout.h"
#include "Classes/game/fight/hud/CFightTipLayout.h"
#include "Classes/game/fight/hud/CPauseLayer.h"
#include "Classes/game/fight/hud/CPausePanel.h"
#include "Classes/game/fight/hud/CStageTipLayout.h"
#include "Classes/game/fight/hud/CTransitionLayer.h"
#include "Classes/game/fight/hud/SkillButton.h"
#include "Classes/game/login/UserObj.h"
#include "engine/app/Director.h"
#include "engine/app/Notifications.h"
#include "engine/armature/ArmatureData.h"
#include "engine/ui/LayoutFile.h"
#include "tests/kit/Stage.h"

using namespace eng;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr uint32_t kSkill = 101;  // 3 seconds, 60 energy

// Puts single widgets on the UI layer of the running scene and drives them with taps and game
// time, with no fight behind them. Events that a test asks to hear are appended to heard by name,
// so one comparison checks which came, how often and in what order. Skill buttons take a longer
// way: they are wrapped around slots of one shared layout, and their clicks are heard from the
// start.
class HudTest : public Stage {
protected:
  HudTest() {
    CCfgLoader().LoadAllCfg();
    the<UserObj>().info.showID = 1;
  }

  // Without a position the widget stays where its own constructor put it. The same reference comes
  // back, so a widget can be made, shown and set up in one expression.
  template <class Widget>
  Ref<Widget> show(Ref<Widget> widget, std::optional<Point> position = {}) {
    if (position) widget->setPosition(*position);
    BaseScene::running()->getLayer(LAYER_ID_SCENE_UI)->add(widget);
    return widget;
  }
  // The handler keeps the pointer and not a copy of the text, so the name has to outlive the
  // listener, as the widgets' constants do.
  void hear(CQEventDispatcher& sender, const char* event) {
    sender.AddEventListener(event,
                            {BaseScene::running(), [this, event] { heard.push_back(event); }});
  }
  // The first call reads the layout that holds the slots, and later calls reuse it, so several
  // buttons stand side by side. Their clicks are heard under one and the same name, so heard alone
  // can't tell which button was hit.
  Ref<SkillButton> showSkill(const char* slot, SkillButton::Kind kind, float cooldown,
                             uint32_t skill) {
    if (!m_buttons)
      m_buttons = show(ui::readLayout("ui_v2/fight_skill_btn_ui.ExportJson"), {{850, 10}});
    const Ref<SkillButton> button =
        make<SkillButton>(m_buttons->get<ui::Layout>(slot), kind, cooldown, skill);
    hear(*button, SkillButton::SKILL_BTN_CLICK_EVENT);
    return button;
  }

  std::vector<std::string> heard;

private:
  Ref<ui::Layout> m_buttons;
};

TEST(BossBars, TheTopBarShowsWhatIsLeftOfItsThird) {
  // With 3000 at most, a bar stands for 1000: 2500 leaves 500 in the third bar, which is 50
  // percent, while exactly 2000 shows the second bar full and not the third one empty. One point
  // in the third bar counts as 0 percent. Health above the maximum is capped, a maximum of 0 must
  // not divide, and the last row would overflow 64 bits if the health were simply multiplied by
  // 100.
  const struct {
    uint64_t hp, max;
    CFightBossHeadUI::Bars bars;
  } cases[] = {
      {3000, 3000, {3, 100}}, {2500, 3000, {3, 50}},
      {2001, 3000, {3, 0}},   {2000, 3000, {2, 100}},
      {900, 3000, {1, 90}},   {5, 11, {1, 100}},
      {1, 2, {1, 50}},        {9000, 3000, {3, 100}},
      {5, 0, {1, 0}},         {3ull << 60, 6ull << 60, {2, 50}},
  };
  for (const auto& each : cases)
    EXPECT_EQ(CFightBossHeadUI::barsOf(each.hp, each.max), each.bars) << each.hp;
}

TEST_F(HudTest, ASkillNeedsEnergyAndThenRestsForItsCooldown) {
  const Ref<SkillButton> button = showSkill("trick_layout", SkillButton::WEAPON_SKILL, 3, kSkill);
  game.tap("skill_button");
  EXPECT_THAT(heard, IsEmpty());

  // Exactly the price of the skill, so the limit itself has to be enough.
  the<CFightObj>().setEp(60);
  game.tap("skill_button");
  button->startCD();
  // Of the 3 seconds 1.9 are left, which the label shows as 2.
  game.run(1.1);
  EXPECT_EQ(game.textOf("cd_txt"), "2");
  // The pause lasts longer than the 1.9 seconds that are left. If the cooldown ran on meanwhile,
  // the next tap would be heard as a second click; enabling the button must not cut the rest short
  // either.
  button->pause();
  game.run(5);
  button->resume();
  button->setBtnEnable(true);
  game.tap("skill_button");
  EXPECT_EQ(heard.size(), 1u);

  // Two seconds outlast the remaining 1.9, so this tap counts again.
  game.run(2);
  game.tap("skill_button");
  EXPECT_EQ(heard.size(), 2u);
}

TEST_F(HudTest, AButtonIsDeadWhileAnythingForbidsIt) {
  const Ref<SkillButton> dodge = showSkill("dodge_layout", SkillButton::DODGE, 0, 0);
  showSkill("skill_layout", SkillButton::EVOLUTION_SKILL, 0, 0);
  // This button was made with skill 0 and is expected to stay silent; the check for an empty list
  // after the loop covers this tap too.
  game.tap("skill_layout/skill_button");
  // The three switches are tried through member pointers. Each is turned back on before the next
  // goes off, which proves that any single one is enough to block the button.
  for (const auto allow :
       {&SkillButton::setIsUsable, &SkillButton::setBtnEnable, &SkillButton::setIsEnable}) {
    (*dodge.*allow)(false);
    game.tap("dodge_layout/skill_button");
    (*dodge.*allow)(true);
  }
  EXPECT_THAT(heard, IsEmpty());
  // With a cooldown of 0 two taps in a row both count, which also shows that the loop left no
  // switch off.
  game.tap("dodge_layout/skill_button");
  game.tap("dodge_layout/skill_button");
  EXPECT_EQ(heard.size(), 2u);
}

TEST_F(HudTest, ACountOfHitsEndsOnceAfterTwoQuietSeconds) {
  const auto counter = show(make<CFightHitLayout>());
  hear(*counter, CFightHitLayout::HIT_OUT_TIME_EVENT);
  // The gaps of 1.8 seconds stay below the limit of two, and every new number starts the wait
  // afresh. So 5.4 seconds pass in the loop without an end.
  for (unsigned hits = 1; hits <= 3; ++hits) {
    counter->setHitNum(hits);
    game.run(1.8);
  }
  EXPECT_THAT(heard, IsEmpty());
  game.run(5);
  // A number that comes after the end is ignored: the counter keeps its 3 and doesn't send the
  // event again.
  counter->setHitNum(4);
  EXPECT_EQ(heard.size(), 1u);
  EXPECT_EQ(counter->getHitNum(), 3u);
}

TEST_F(HudTest, WhatCoversTheFightTellsWhenItIsOver) {
  const auto warning = show(make<CBossWarning>());
  const auto transition = show(make<CTransitionLayer>());
  const auto countdown = show(make<CPauseLayer>());
  hear(*warning, CBossWarning::BOSS_WARNING_COMPLETE);
  hear(*transition, CTransitionLayer::TRANSITION_MID_EVENT);
  hear(*transition, CTransitionLayer::TRANSITION_COMPLETE);
  hear(*countdown, CPauseLayer::RESUME_GAME);
  warning->showWarning();
  transition->startAct();
  countdown->startCountdown();
  // Early enough that the three are still under way together in the picture.
  game.run(0.35);
  game.savePicture("fight_hud_covers.png");
  game.run(5);
  // All three start in the same frame, so this order follows from how long they last. A change to
  // one duration can reorder the list.
  EXPECT_THAT(heard, ElementsAre("transition_mid_event", "transition_complete",
                                 "boss_warning_complete", "RESUME_GAME"));
  // These two take themselves off the layer when they are done. The references held here keep them
  // alive for the question.
  EXPECT_FALSE(transition->parent() || countdown->parent());
}

TEST_F(HudTest, TimeRunsAgainHoweverThePauseEnds) {
  const Ref<CPausePanel> pause = make<CPausePanel>();
  // The handler notes whether the director is paused at the very moment of the notification. Time
  // has to run before the event goes out, or whoever answers it would act in a halted game.
  notifications().observe(
      CPausePanel::GIVEUP_FIGHT_EVENT,
      {&*pause, [this] { heard.push_back(director().isPaused() ? "paused" : "running"); }});
  pause->open();
  EXPECT_TRUE(director().isPaused());
  game.savePicture("fight_hud_pause.png");
  game.tap("giveup_btn");
  EXPECT_THAT(heard, ElementsAre("running"));

  // The second way out: the scene changes while the panel is still open, and the pause must not
  // outlive it.
  pause->open();
  enter(make<EmptyScene>());
  EXPECT_FALSE(director().isPaused());
}

TEST_F(HudTest, OnlyItsOwnButtonGetsThroughTheAutoFight) {
  the<CFightObj>().setEp(100);
  the<CFightObj>().setFightType(FightType::STAGE);
  armatures().load("effect/ut00078/ut00078.ExportJson");
  show(make<CFightHeroHeadUI>(), {{0, 606}})->setHPPercent(730, 1200);
  show(make<CFightBossHeadUI>(), {{400, 600}})->setHPPercent(1500, 3000);
  show(make<CFightHitLayout>(), {{960, 480}})->setHitNum(128);
  show(make<CFightMedicalLayout>(), {{20, 480}});
  show(make<CFightTipLayout>(), {{300, 440}})->startAct();
  show(make<CStageTipLayout>(), {{190, 320}})->showStageTip(1, 2);
  showSkill("trick_layout", SkillButton::WEAPON_SKILL, 3, kSkill)->startCD();
  showSkill("skill_layout", SkillButton::EVOLUTION_SKILL, 8, 2)->setIsUsable(false);
  showSkill("dodge_layout", SkillButton::DODGE, 2, 0);
  // Shown last, so it lies over the buttons added before it.
  hear(*show(make<CAutoFightLayer>()), CAutoFightLayer::CANCEL_AUTO_EVENT);
  game.run(1);
  EXPECT_EQ(game.textOf("stage_txt"), "Dusty Road - Section 2");
  game.savePicture("fight_hud_widgets.png");

  // This button is enabled and its clicks are heard, so its absence from the list shows that the
  // layer above took the tap.
  game.tap("dodge_layout/skill_button");
  game.tap("cancel_btn");
  EXPECT_THAT(heard, ElementsAre("CANCEL_AUTO_EVENT"));
}

}  // namespace
