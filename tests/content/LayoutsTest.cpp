#include <gmock/gmock.h>

#include <fstream>

#include "engine/app/Director.h"
#include "engine/graphics/Frames.h"
#include "engine/ui/LayoutFile.h"
#include "engine/ui/TouchGroup.h"
#include "tests/content/Tool.h"
#include "tests/kit/Game.h"

namespace {

namespace fs = std::filesystem;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

// Each layout loads the sheets it needs itself: nobody else does it for most screens.
TEST(LayoutsTest, EveryScreenFindsItsPictures) {
  kit::Game game;
  size_t count = 0;
  for (const auto& entry : fs::directory_iterator(kit::builtResources() / "ui_v2")) {
    if (entry.path().extension() != ".ExportJson") continue;
    eng::frames().removeAll();
    game.forget();
    const auto layout = eng::ui::readLayout("ui_v2/" + entry.path().filename().string());
    ASSERT_TRUE(layout) << entry.path();
    const auto group = eng::make<eng::ui::TouchGroup>();
    group->add(layout);
    eng::director().runningScene()->add(group);
    game.step();
    EXPECT_THAT(game.log(), Not(Contains(HasSubstr("[engine]")))) << entry.path();
    group->removeFromParent();
    ++count;
  }
  EXPECT_GT(count, 180u);
}

TEST(LayoutsTest, AMistakeStopsTheBuildWithItsPlace) {
  const struct {
    const char* widget;  // stands in line 3
    const char* complaint;
  } cases[] = {
      {R"({"kind": "buton"})", ":3: expected a widget with a kind"},
      {R"({"kind": "label", "txt": "Hello"})", ":3: expected a property of a label, not \"txt\""},
      {R"({"kind": "image", "size": [10, -1]})", ":3: expected size as [width, height]"},
      {R"({"kind": "label", "text": 5})", ":3: expected text as a text"},
      {R"({"kind": "image", "name": "a"}, {"kind": "label", "name": "a"})", "another name"},
      {R"({"kind": "image", "name": "a" "size": [1, 1]})", ":3: expected sound JSON"},
  };
  for (const auto& wrong : cases) {
    const kit::TemporaryFolder folder;
    folder.put("from/X.json", "{\"root\": {\"kind\": \"layout\",\n \"children\": [\n" +
                                  std::string(wrong.widget) + "]}}");
    const std::string path = folder.path().string();
    EXPECT_THAT(runTool("layouts " + path + "/from " + path + "/to " + path + "/stamp"),
                HasSubstr(wrong.complaint));
    EXPECT_FALSE(fs::exists(folder.path() / "to/X.ExportJson")) << wrong.widget;
  }
}

}  // namespace
