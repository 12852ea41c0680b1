// Layout files as panels read them, and as damage leaves them.
#include <gmock/gmock.h>

#include "engine/files/Files.h"
#include "engine/ui/Controls.h"
#include "engine/ui/LayoutFile.h"
#include "engine/ui/ListView.h"
#include "tests/engine/Stage.h"

using namespace eng;
using namespace eng::ui;
using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

// Gives layout texts to readLayout() and checks both the widgets that come back and the lines left
// in the log. The fixture's read() puts each text under the same path before loading it. One test
// reads a whole panel and looks its widgets up by name; the other runs a table of damaged texts,
// where a case either yields no root or a root that can still be shown.
class LayoutFileTest : public testing::Test {
protected:
  Ref<Layout> read(std::string_view content) {
    stage.folder.put("ui_v2/X.ExportJson", content);
    // Drops the lines of earlier reads; otherwise the damage test could not ask for exactly one
    // line per case.
    stage.game.forget();
    return readLayout("ui_v2/X.ExportJson");
  }

  Stage stage;
};

TEST_F(LayoutFileTest, ATreeComesWithItsSheetsAndDefaults) {
  stage.addPictures();
  // Forgets the frames known so far, so that the sheet named in the text has to bring its own.
  frames().removeAll();
  const auto root = read(R"({"sheets": ["test.plist"],
    "root": {"kind": "layout", "name": "panel", "size": [900, 560], "children": [
      {"kind": "button", "name": "close_btn", "position": [860, 520],
       "normal": "cell.png", "title": "Close", "tag": 4, "z": 2},
      {"kind": "image", "name": "bg", "anchor": [0, 0], "position": [20, 20], "size": [698, 480],
       "nine": [20, 20, 80, 80], "picture": "test.png", "someday": {"unknown": true}},
      {"kind": "list", "name": "tabs", "size": [100, 300], "item_margin": 5, "children": [
        {"name": "one", "size": [100, 50]}, {"name": "two", "size": [100, 50], "touch": false}]},
      {"kind": "label", "name": "price", "text": "12", "align": ["right", "center"],
       "color": [255, 0, 0], "enabled": false}]}})");
  ASSERT_TRUE(root);
  // The unknown key "someday" has to pass without a complaint.
  EXPECT_THAT(stage.game.log(), Not(Contains(HasSubstr("layout"))));
  auto& button = root->get<Button>("close_btn");
  // The text gives close_btn neither a size nor a touch flag, so both values checked here are
  // defaults.
  EXPECT_EQ(button.size(), (Size{100, 100}));
  EXPECT_TRUE(button.isTouchEnabled());
  EXPECT_EQ(root->childByTag(4), &button);
  EXPECT_EQ(root->get<Image>("bg").size(), (Size{698, 480}));
  const auto& tabs = root->get<ListView>("tabs").items();
  ASSERT_EQ(tabs.size(), 2u);
  // Items of a list can be touched unless their entry says otherwise, as "two" does.
  EXPECT_TRUE(tabs[0]->isTouchEnabled());
  EXPECT_FALSE(tabs[1]->isTouchEnabled());
  const auto& price = root->get<ui::Label>("price");
  EXPECT_EQ(price.renderer().color(), (Color{255, 0, 0}));
  EXPECT_FALSE(price.isEnabled());
}

TEST_F(LayoutFileTest, DamageIsToldInOneLineWithItsPlace) {
  // Nests 5000 objects, which the reader has to cut off while still returning a root.
  const std::string deep = [] {
    std::string text = R"({"root": )";
    for (int i = 0; i < 5000; ++i) text += R"({"children": [)";
    for (int i = 0; i < 5000; ++i) text += "]}";
    return text + "}";
  }();
  // One child and a million more, all side by side: this meets the limit on number, not on depth.
  const std::string wide = [] {
    std::string text = R"({"root": {"name": "all", "children": [{})";
    for (int i = 0; i < 1'000'000; ++i) text += ",{}";
    return text + "]}}";
  }();
  const struct {
    std::string content;
    bool readable;
    const char* told;
  } kCases[] = {
      {"", false, "X.ExportJson"},
      {R"({"root": {"kind": "lay)", false, "byte"},
      {"[]", false, "no object"},
      {"{}", false, "no root"},
      {R"({"root": []})", false, "root: an object"},
      {R"({"root": {"kind": "image"}})", false, "a layout"},
      {R"({"root": {"kind": "sofa"}})", false, "sofa"},
      {R"({"sheets": 5, "root": {}})", true, "sheets"},
      {R"({"root": {"name": "a", "children": [{"name": "b", "size": [-1, 5]}]}})", true,
       "root/b/size: -1"},
      {R"({"root": {"children": [{"name": 5, "tag": "x"}, 7, {"kind": null}]}})", true, "more"},
      {R"({"root": {"children": [{"kind": "label", "font_size": 1e9, "text": "%s%n"}]}})", true,
       "font_size"},
      {deep, true, "too deeply"},
      {wide, true, "too many widgets"},
  };
  for (const auto& [content, readable, told] : kCases) {
    const auto root = read(content);
    // Only the first 80 characters, since the wide case would print megabytes.
    EXPECT_EQ(bool(root), readable) << content.substr(0, 80);
    // A single matcher in ElementsAre allows exactly one line, even for a text with several
    // faults, which then says "more".
    EXPECT_THAT(stage.game.log(), ElementsAre(AllOf(HasSubstr("X.ExportJson"), HasSubstr(told))));
    // A root that came back from damaged text also has to survive a step on the stage.
    if (root) stage.group().add(root);
    stage.game.step();
    stage.group().removeAll();
  }
}

}  // namespace
