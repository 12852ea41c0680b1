// A fight on a usual, a wide and a tall screen, played with the keys.
#include "Classes/game/fight/scene/HeroControl.h"
#include "engine/app/View.h"
#include "engine/ui/Pointer.h"
#include "tests/player/FightTest.h"

using namespace eng;

// Plays one stage through on three screen sizes, which arrive as the test parameter and are handed
// on to the base fixture. The controls are checked first, then the hero fights with the keys and
// by fightUntil to the victory, while pictures are taken on the way and the view is compared with
// the borders of its section.
class FightScreensTest : public FightTest, public testing::WithParamInterface<Size> {
protected:
  FightScreensTest() : FightTest(GetParam()) {}

  // So many pictures, some frames apart.
  void film(const std::string& what, int pictures, int framesApart) {
    // The width is part of the file name, which keeps the pictures of the three screens apart.
    const std::string screen = std::to_string(static_cast<int>(GetParam().width));
    for (int i = 0; i < pictures; ++i) {
      game.savePicture("fight_film_" + screen + "_" + what + "_" + std::to_string(i) + ".png");
      // The frames also pass after the last picture, so filming moves the fight on: 4 pictures 10
      // frames apart take 40 frames.
      game.step(framesApart);
    }
  }
};

INSTANTIATE_TEST_SUITE_P(Screen, FightScreensTest,
                         testing::Values(Size{1280, 720}, Size{2400, 1080}, Size{1024, 768}),
                         [](const auto& info) { return std::to_string(int(info.param.width)); });

TEST_P(FightScreensTest, EveryControlIsInReachAndTheViewStaysInItsSection) {
  enterStage(2, [](server::Role& role) { role.mutable_player()->set_level(6); });
  const Rect screen = view().visibleRect();
  for (const char* const name : {"fire_button", "dodge_layout/skill_button", "change_weapon_btn",
                                 "medical_btn", "pause_btn", "weapon_bg_0"}) {
    const ui::Widget& control = *game.find(name);
    const Rect box = control.worldRect();
    // Two opposite corners inside the screen mean that the whole box is.
    EXPECT_TRUE(screen.contains(box.corner()) && screen.contains({box.right(), box.top()})) << name;
    EXPECT_TRUE(ui::isInReach(control)) << name;
  }

  game.press("D");
  ASSERT_TRUE(game.waitFor([] { return !monsters().empty(); }, 10));
  film("arrival", 2, 25);
  game.release("D");
  game.press("Space");
  game.run(0.5);
  EXPECT_TRUE(hero().isShooting());
  game.release("Space");

  ASSERT_TRUE(fightUntil([] { return scene().tally().kills > 0; }));
  hero().setEP(hero().getMaxEP());
  game.step();
  game.hit("K");
  film("skill", 4, 10);

  // The hundredth allowed on the right absorbs the rounding of a float sum. The left border has no
  // such margin.
  const auto viewStaysInside = [] {
    const Rect shown = scene().getShownGround();
    EXPECT_GE(shown.x, scene().getViewBounds().x);
    EXPECT_LE(shown.right(), scene().getViewBounds().right() + 0.01f);
  };
  // The check sits inside the condition, so it is repeated whenever fightUntil asks and not just
  // at the end.
  ASSERT_TRUE(fightUntil([&] {
    viewStaysInside();
    return scene().control().isTakenOver();
  }));
  film("walk", 1, 0);
  // The first section begins at 0, so a larger left border means that the next one has been
  // entered.
  ASSERT_TRUE(fightUntil([] { return scene().getViewBounds().x > 0; }));
  film("tiles", 1, 0);
  game.run(0.5);
  film("tiles_going", 1, 0);
  ASSERT_TRUE(fightUntil([&] {
    viewStaysInside();
    return scene().isFightOver();
  }));
  EXPECT_EQ(hero().getMyState(), ActionState::WINNING);
  film("victory", 3, 30);
}
