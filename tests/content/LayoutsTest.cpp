/*
 * Checks the screens' layouts both as they were built and on their way through the tool. The built
 * ones are read one by one, shown and drawn while the log is watched, and another pass puts them
 * on pages as small pictures. A layout written here takes the properties through the tool into the
 * engine, where they are read back from the widgets. The remaining tests hold the input fields to
 * the limits that the rules set, and expect faulty layouts to be refused with their place and
 * without any output.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "Classes/rules/Limits.h"
#include "engine/app/Director.h"
#include "engine/app/View.h"
#include "engine/files/Files.h"
#include "engine/graphics/Frames.h"
#include "engine/ui/Controls.h"
#include "engine/ui/LayoutFile.h"
#include "engine/ui/ListView.h"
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
  // A folder is walked in no certain order. Sorting keeps each screen at the same place on the
  // same page from run to run.
  std::sort(names.begin(), names.end());
  return names;
}

// Each layout loads the sheets it needs itself: nobody else does it for most screens.
TEST(LayoutsTest, EveryScreenFindsItsPictures) {
  kit::Game game;
  const auto names = allLayouts();
  // An empty folder would otherwise let the loop pass without a single check.
  EXPECT_GT(names.size(), 180u);
  for (const std::string& name : names) {
    // The frames of the layout before are thrown away, or they would hide that this one does not
    // name a sheet it needs.
    eng::frames().removeAll();
    game.forget();
    const auto layout = eng::ui::readLayout("ui_v2/" + name);
    ASSERT_TRUE(layout) << name;
    const auto group = eng::make<eng::ui::TouchGroup>();
    group->add(layout);
    eng::director().runningScene()->add(group);
    game.step();
    // Stepping alone does not draw. What goes wrong only while drawing has to reach the log before
    // it is read.
    game.stepper().draw();
    EXPECT_THAT(game.log(), Not(Contains(HasSubstr("[engine]")))) << name;
    group->removeFromParent();
  }
}

// No test, but pages for people's eyes: scripts/screens makes them.
TEST(ScreenPages, OfAllLayouts) {
  // Four columns and as many rows make 16 screens on a page. Each is scaled to a quarter, so it
  // keeps its proportions and fills its cell.
  constexpr size_t kColumns = 4, kOnPage = kColumns * kColumns;
  kit::Game game;
  const eng::Size screen = eng::view().visibleSize();
  const auto names = allLayouts();
  for (size_t first = 0; first < names.size(); first += kOnPage) {
    const auto page = eng::make<eng::Node>();  // no screen: nobody proofreads it
    for (size_t i = first; i < std::min(first + kOnPage, names.size()); ++i) {
      // For the screen with index 21 the page starts at 16, which gives column 1 and row 1: a
      // quarter of the width and of the height. The column needs no subtraction, because `first`
      // is a multiple of the number of columns.
      const eng::Point corner{screen.width / kColumns * float(i % kColumns),
                              screen.height / kColumns * float((i - first) / kColumns)};
      const auto layout = eng::ui::readLayout("ui_v2/" + names[i]);
      layout->setScale(1.0f / kColumns);
      layout->setPosition(corner);
      page->add(layout);
      const auto title = eng::make<eng::ui::Label>(names[i], eng::Font{"", 10});
      // The name hangs from the upper edge of its cell and lies above the layouts, so that no
      // picture covers it.
      title->setAnchor({0, 1});
      title->setPosition(corner.x, corner.y + screen.height / kColumns);
      page->add(title, 1);
    }
    eng::director().runningScene()->add(page);
    game.step();
    game.savePicture("screens_" + std::to_string(first / kOnPage + 1) + ".png");
    page->removeFromParent();
  }
}

// What the build lets through the engine must understand.
TEST(LayoutsTest, EveryPropertyReachesItsWidget) {
  // The values are chosen to differ from what a widget would have by itself where they are checked
  // below, so that a property that gets lost on the way shows up. A new property belongs in this
  // text and, where the widget can tell it, among the checks.
  const kit::TemporaryFolder folder;
  folder.put("from/X.json", R"({"sheets": [], "root": {
    "kind": "layout", "name": "root", "tag": 3, "position": [1, 2], "anchor": [0, 0.5],
    "size": [900, 560], "adapt": false, "scale": [1, 2], "rotation": 10, "z": 1, "opacity": 200,
    "color": [1, 2, 3], "visible": false, "enabled": false, "touch": true, "bright": false,
    "highlight": true, "keys": "enter", "clip": true, "arrange": "horizontal",
    "background": {"color": [1, 2, 3], "opacity": 9}, "children": [
      {"kind": "image", "name": "image", "gravity": 5, "margin": [1, 2, 3, 4], "picture": "",
       "nine": [1, 2, 3, 4], "flip": [true, false]},
      {"kind": "image", "name": "thirds", "nine": []},
      {"kind": "button", "name": "button", "normal": "", "pressed": "", "disabled": "",
       "title": "Go", "title_color": [1, 2, 3], "font": "", "font_size": 20,
       "stroke": {"width": 1}},
      {"kind": "label", "name": "label", "text": "Hi", "font": "", "font_size": 20,
       "align": ["right", "bottom"], "area": [50, 40], "stroke": {"width": 2, "color": [1, 2, 3]},
       "shadow": {"offset": [1, 2], "opacity": 0.5, "blur": 1}},
      {"kind": "atlas", "name": "atlas", "text": "12", "picture": "", "item": [5, 6],
       "first": "0"},
      {"kind": "bar", "name": "bar", "picture": "", "percent": 40},
      {"kind": "field", "name": "field", "text": "me", "placeholder": "who", "font": "",
       "font_size": 20, "limit": 22, "password": false, "opens": false},
      {"kind": "check", "name": "check", "normal": "", "marked": "", "selected": true},
      {"kind": "list", "name": "list", "direction": "horizontal", "item_margin": 5,
       "align": "center", "clip": false, "background": {"color": [1, 2, 3]}},
      {"kind": "scroll", "name": "scroll", "direction": "both", "inner_size": [500, 400],
       "bounce": true, "clip": false},
      {"kind": "page", "name": "page", "direction": "horizontal", "clip": false}]}})");
  const std::string path = folder.path().string();
  // The tool says nothing when it accepts the layout, so a property it does not know fails here
  // before the engine comes into play.
  ASSERT_EQ(runTool("layouts " + path + "/from " + path + "/to " + path + "/stamp"), "");

  kit::Game game;
  // The folder goes in front of the other search paths, so that `to/X.ExportJson` is looked for
  // there first.
  eng::files().addSearchPathInFront(folder.path());
  const auto root = eng::ui::readLayout("to/X.ExportJson");
  ASSERT_TRUE(root);
  // This covers the properties that are not read back below, such as the margin between the items
  // of the list: one that the reader does not know would be named in the log.
  EXPECT_THAT(game.log(), Not(Contains(HasSubstr("layout"))));

  EXPECT_EQ(root->tag(), 3);
  EXPECT_EQ(root->position(), (eng::Point{1, 2}));
  EXPECT_EQ(root->anchor(), (eng::Point{0, 0.5f}));
  EXPECT_EQ(root->size(), (eng::Size{900, 560}));
  // Only the second number is looked at. It differs from the first, so a reader that used one
  // scale for both directions would be found out.
  EXPECT_EQ(root->scaleY(), 2);
  EXPECT_EQ(root->rotation(), 10);
  EXPECT_EQ(root->opacity(), 200);
  // All three are joined, so a single one that stayed on is enough to fail.
  EXPECT_FALSE(root->isVisible() || root->isEnabled() || root->isBright());
  EXPECT_TRUE(root->isTouchEnabled() && root->isHighlighted() && root->hasKey("enter"));
  EXPECT_TRUE(root->isClipping());
  EXPECT_EQ(root->arrangement(), eng::ui::Layout::Arrangement::Horizontal);
  const auto& image = root->get<eng::ui::Image>("image");
  EXPECT_EQ(image.gravity(), 5);
  EXPECT_EQ(image.margin(), (eng::ui::Margin{1, 2, 3, 4}));
  EXPECT_EQ(image.renderer().flip(), (eng::Flip{true, false}));
  EXPECT_EQ(root->get<eng::ui::Button>("button").title(), "Go");
  EXPECT_EQ(root->get<eng::ui::Button>("button").titleRenderer().outline().width, 1);
  const eng::Label& label = root->get<eng::ui::Label>("label").renderer();
  EXPECT_EQ(label.align(), eng::Align::Right);
  EXPECT_EQ(label.area(), (eng::Size{50, 40}));
  EXPECT_EQ(label.outline().width, 2);
  EXPECT_EQ(label.shadow().opacity, 0.5f);
  EXPECT_EQ(root->get<eng::ui::AtlasLabel>("atlas").text(), "12");
  EXPECT_EQ(root->get<eng::ui::LoadingBar>("bar").percent(), 40);
  EXPECT_EQ(root->get<eng::ui::TextField>("field").text(), "me");
  EXPECT_TRUE(root->get<eng::ui::CheckBox>("check").isSelected());
  EXPECT_EQ(root->get<eng::ui::ListView>("list").direction(), eng::ui::Direction::Horizontal);
  EXPECT_EQ(root->get<eng::ui::ScrollView>("scroll").innerSize(), (eng::Size{500, 400}));
  // The three kinds are asked for as scroll views, which works because they share that base. Each
  // has its clipping switched off in the text.
  for (const char* const view : {"list", "scroll", "page"})
    EXPECT_FALSE(root->get<eng::ui::ScrollView>(view).isClipping()) << view;
}

// The limits stand in the layouts and in the rules, and this holds the two together. Were the
// field's limit higher, a player could type what the server does not keep; were it lower, part of
// the allowed length could not be used.
TEST(LayoutsTest, AFieldTakesAsMuchAsTheServerKeeps) {
  const struct {
    const char* layout;
    const char* field;
    size_t bytes;
  } cases[] = {
      {"friend_add_panel_ui", "input_txt", rules::kLongestName},
      {"GuildCreatePanelUI", "guild_name_input_txt", rules::kLongestName},
      {"GuildFindPanelUI", "guild_name_input_txt", rules::kLongestName},
      {"GuildPanelUI", "guild_notice_input_txt", rules::kLongestGuildNotice},
      {"ChatPanelUI", "chat_input_txt", rules::kLongestChatLine},
      {"SecretChatPanelUI", "chat_input_txt", rules::kLongestChatLine},
  };
  kit::Game game;
  for (const auto& c : cases) {
    const auto layout = eng::ui::readLayout("ui_v2/" + std::string(c.layout) + ".ExportJson");
    auto& field = layout->get<eng::ui::TextField>(c.field);
    // Far more than any limit, typed at once. The letter takes one byte, so the length of what is
    // left is the limit in bytes.
    field.typed(std::string(1000, 'w'));
    EXPECT_EQ(field.text().size(), c.bytes) << c.layout;
  }
}

TEST(LayoutsTest, AMistakeStopsTheBuildWithItsPlace) {
  // The property called `a` twice is the one case whose expected text has no line, since the fault
  // lies in two widgets together.
  const struct {
    const char* widget;  // stands in line 3
    const char* complaint;
  } cases[] = {
      {R"({"kind": "buton"})", ":3: expected a widget with a kind"},
      {R"({"kind": "label", "txt": "Hello"})", ":3: expected a property of a label, not \"txt\""},
      {R"({"kind": "image", "size": [10, -1]})", ":3: expected size as [width, height]"},
      {R"({"kind": "label", "text": 5})", ":3: expected text as a text"},
      {R"({"kind": "image", "flip": [1, 0]})", ":3: expected flip as [true, false]"},
      {R"({"kind": "image", "margin": []})", ":3: expected margin as [left, top, right, bottom]"},
      {R"({"kind": "image", "name": "a"}, {"kind": "label", "name": "a"})", "another name"},
      {R"({"kind": "image", "name": "a" "size": [1, 1]})", ":3: expected sound JSON"},
  };
  for (const auto& wrong : cases) {
    // A fresh folder for each case, so that no output of the case before can be mistaken for one
    // of this.
    const kit::TemporaryFolder folder;
    folder.put("from/X.json", "{\"root\": {\"kind\": \"layout\",\n \"children\": [\n" +
                                  std::string(wrong.widget) + "]}}");
    const std::string path = folder.path().string();
    EXPECT_THAT(runTool("layouts " + path + "/from " + path + "/to " + path + "/stamp"),
                HasSubstr(wrong.complaint));
    // The complaint alone is not enough: a layout left behind would be taken by the game as if it
    // were good.
    EXPECT_FALSE(fs::exists(folder.path() / "to/X.ExportJson")) << wrong.widget;
  }
}

}  // namespace
