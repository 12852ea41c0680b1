#include <gmock/gmock.h>

#include <fstream>

#include "engine/app/Director.h"
#include "engine/app/View.h"
#include "engine/graphics/Frames.h"
#include "engine/ui/Controls.h"
#include "engine/ui/LayoutFile.h"
#include "engine/ui/TouchGroup.h"
#include "tests/content/Tool.h"
#include "tests/kit/Game.h"

namespace {

namespace fs = std::filesystem;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

std::vector<std::string> allLayouts() {
  std::vector<std::string> names;
  for (const auto& entry : fs::directory_iterator(kit::builtResources() / "ui_v2")) {
    if (entry.path().extension() == ".ExportJson") names.push_back(entry.path().filename());
  }
  std::sort(names.begin(), names.end());
  return names;
}

// Each layout loads the sheets it needs itself: nobody else does it for most screens.
TEST(LayoutsTest, EveryScreenFindsItsPictures) {
  kit::Game game;
  const auto names = allLayouts();
  EXPECT_GT(names.size(), 180u);
  for (const std::string& name : names) {
    eng::frames().removeAll();
    game.forget();
    const auto layout = eng::ui::readLayout("ui_v2/" + name);
    ASSERT_TRUE(layout) << name;
    const auto group = eng::make<eng::ui::TouchGroup>();
    group->add(layout);
    eng::director().runningScene()->add(group);
    game.step();
    EXPECT_THAT(game.log(), Not(Contains(HasSubstr("[engine]")))) << name;
    group->removeFromParent();
  }
}

// For people's eyes: pages with all screens, in build/check/pictures.
TEST(LayoutsTest, AllScreensOnAFewPages) {
  constexpr size_t kColumns = 4, kOnPage = kColumns * kColumns;
  kit::Game game;
  const eng::Size screen = eng::view().visibleSize();
  const auto names = allLayouts();
  for (size_t first = 0; first < names.size(); first += kOnPage) {
    const auto page = eng::make<eng::Node>();  // no screen: nobody proofreads it
    for (size_t i = first; i < std::min(first + kOnPage, names.size()); ++i) {
      const eng::Point corner{screen.width / kColumns * float(i % kColumns),
                              screen.height / kColumns * float((i - first) / kColumns)};
      const auto layout = eng::ui::readLayout("ui_v2/" + names[i]);
      layout->setScale(1.0f / kColumns);
      layout->setPosition(corner);
      page->add(layout);
      const auto title = eng::make<eng::ui::Label>(names[i], eng::Font{"", 10});
      title->setAnchor({0, 1});
      title->setPosition(corner.x, corner.y + screen.height / kColumns);
      page->add(title, 1);
    }
    eng::director().runningScene()->add(page);
    game.step();
    game.savePicture("layouts_" + std::to_string(first / kOnPage + 1) + ".png");
    page->removeFromParent();
  }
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
