// Every layout of the game stands on the stage without a complaint: no missing picture, no wrong
// value.
#include <gmock/gmock.h>

#include "engine/app/Director.h"
#include "engine/ui/LayoutFile.h"
#include "tests/kit/Game.h"

TEST(LayoutsTest, EveryLayoutIsWhole) {
  kit::Game game;
  size_t count = 0;
  for (const auto& file : std::filesystem::directory_iterator(kit::builtResources() / "ui_v2")) {
    if (file.path().extension() != ".ExportJson") continue;
    const std::string name = "ui_v2/" + file.path().filename().string();
    const auto layout = eng::ui::readLayout(name);
    ASSERT_TRUE(layout) << name;
    eng::director().runningScene()->add(layout);
    game.step();
    layout->removeFromParent();
    EXPECT_THAT(game.log(), testing::IsEmpty()) << name;
    game.forget();
    ++count;
  }
  EXPECT_GT(count, 100u);
}
