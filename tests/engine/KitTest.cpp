// The kit itself: a game of nothing but one button.
#include <gmock/gmock.h>

#include "engine/app/Clock.h"
#include "engine/app/Director.h"
#include "engine/app/View.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"
#include "engine/ui/TouchGroup.h"
#include "tests/kit/Game.h"

namespace {

using eng::make;
using testing::HasSubstr;

// Uses the kit to play small stages built by hand: tapping and reading widgets by name, passing
// time in steps and saving a picture of the screen. Each test makes its Game before it turns to
// the director, view or clock.
TEST(KitTest, AGameIsPlayedByNames) {
  kit::Game game(kit::makeEmpty, {2400, 1080});
  eng::view().setDesignSize({1600, 900});
  const auto group = make<eng::ui::TouchGroup>();
  const auto button = make<eng::ui::Button>();
  button->setName("buy");
  button->setAdaptToContent(false);
  button->setSize({200, 80});
  button->setTitle("Buy");
  // Half of the design size 1600 x 900 is 800,450, the place that the dump shows.
  button->setPosition(eng::view().visibleMiddle());
  int taps = 0;
  button->onTap([&] { ++taps; });
  group->add(button);
  eng::director().runningScene()->add(group);

  game.tap("buy");
  EXPECT_EQ(taps, 1);
  EXPECT_EQ(game.textOf("buy"), "Buy");
  EXPECT_THAT(game.dump(), HasSubstr("Button buy at 800,450 size 200x80 \"Buy\""));
  // A hidden button counts as absent: the tap leaves taps at 1.
  button->setVisible(false);
  game.tap("buy");
  EXPECT_EQ(taps, 1);
  EXPECT_FALSE(game.has("buy"));
}

TEST(KitTest, TheClockPassesWithTheSteps) {
  kit::Game game;
  const int64_t start = eng::clock().milliseconds();
  game.run(2);
  // Two seconds are 2000 ms; the tolerance allows for steps that do not add up exactly.
  EXPECT_NEAR(static_cast<double>(eng::clock().milliseconds() - start), 2000, 2);
}

TEST(KitTest, PicturesShowTheStage) {
  kit::Game game;
  const auto colour = make<eng::ui::Layout>();
  colour->setBackground({200, 100, 50});
  colour->setSize(eng::view().designSize());
  eng::director().runningScene()->add(colour);
  const auto file = game.savePicture("kit/colour.png");
  // Loading the saved file again shows that it is a readable picture.
  const auto picture = eng::textures().get(file.string());
  ASSERT_TRUE(picture);
  EXPECT_EQ(picture->size(), (eng::Size{1280, 720}));
}

}  // namespace
