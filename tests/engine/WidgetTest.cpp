// Names, sizes and copies of widgets, and the controls that show and take one thing each.
#include <gmock/gmock.h>

#include "engine/actions/Actions.h"
#include "engine/input/Keys.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ListView.h"
#include "tests/engine/Stage.h"

using namespace eng;
using namespace eng::ui;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class WidgetTest : public testing::Test {
protected:
  // The sheet has to be loaded before a test sets one of its pictures by name.
  WidgetTest() { stage.addPictures(); }

  // The widget lives as long as the caller holds the Ref or a parent holds the widget, so calls
  // can be nested to build a branch.
  template <class Kind = Layout>
  static Ref<Kind> named(const std::string& name, Node* parent = nullptr) {
    const auto widget = make<Kind>();
    widget->setName(name);
    if (parent) parent->add(widget);
    return widget;
  }
  // Counts lines, not occurrences: a line that has the text twice counts once.
  size_t timesLogged(const std::string& text) {
    const auto& log = stage.game.log();
    return static_cast<size_t>(std::count_if(log.begin(), log.end(), [&](const std::string& line) {
      return line.find(text) != line.npos;
    }));
  }

  Stage stage;
};

// Where keys are.
struct Desk final : KeyListener {
  // The listener is set only while the object lives, so the keys are never left with a pointer to
  // a dead Desk.
  Desk() { keys().setListener(this); }
  ~Desk() { keys().setListener(nullptr); }
  void keyPressed(std::string_view) override {}
  void keyReleased(std::string_view) override {}
  void keysHeld() override {}
};

constexpr const char* kCell = "cell.png";

TEST_F(WidgetTest, NamesAreSoughtNearestLevelFirst) {
  const auto panel = named("panel");
  const auto left = named("left", panel);
  // This price is added first but lies three levels below the panel. The one in the scroll view is
  // nearer and must win, although a search going down branch by branch would meet this one first.
  named("price", named("deep", left));
  const auto right = named<ScrollView>("right", panel);
  const auto price = named<ui::Label>("price", right);  // in the view's container
  EXPECT_EQ(panel->find("price"), price);
  EXPECT_NE(left->find("price"), price);
  EXPECT_FALSE(panel->find("nobody"));

  // Asking for the wrong kind or for a missing name still gives a button that can be used, so a
  // flaw in a layout does not stop the game. For a missing name it is the same button each time,
  // since the title is kept, and the log mentions it once.
  panel->get<Button>("price").setTitle("harmless");  // it is a label
  panel->get<Button>("nobody").setTitle("kept");
  EXPECT_EQ(panel->get<Button>("nobody").title(), "kept");
  EXPECT_EQ(timesLogged("nobody"), 1u);
}

// The mark has no position of its own, so it sits on the anchor point of the cell. Moving the
// anchor to the corner shifts the cell's picture to 300 to 400, but the anchor point and the mark
// on it stay at {300, 300}.
TEST_F(WidgetTest, ChildrenStandFromTheAnchorPoint) {
  const auto cell = named<Image>("cell", &stage.group());
  cell->setPicture(kCell);
  cell->setPosition(Point{300, 300});
  const auto mark = named<Image>("mark", cell);
  mark->setPicture(kCell);
  mark->setScale(0.5f);
  EXPECT_EQ(mark->worldRect().middle(), (Point{300, 300}));
  cell->setAnchor({0, 0});
  EXPECT_EQ(mark->worldRect().middle(), (Point{300, 300}));
  EXPECT_EQ(cell->renderer().worldRect(), Rect(300, 300, 100, 100));
}

TEST_F(WidgetTest, TheSizeFollowsThePictureUntilAdaptingIsOff) {
  const auto image = named<Image>("image");
  image->setSize({30, 20});
  EXPECT_EQ(image->size(), (Size{30, 20}));  // nothing to follow yet
  image->setPicture(kCell);
  EXPECT_EQ(image->size(), (Size{100, 100}));
  // An unknown picture leaves the current one and its size in place, and asking for it again adds
  // no second line to the log.
  image->setPicture("no_such.png");
  image->setPicture("no_such.png");
  EXPECT_EQ(image->size(), (Size{100, 100}));
  EXPECT_EQ(timesLogged("no_such"), 1u);
  // The 30 x 20 asked for at the start comes back, so the widget must remember it while the
  // picture rules the size. The content size still tells the picture's own, and the renderer is
  // stretched to the widget.
  image->setAdaptToContent(false);
  image->setPicture(kCell);
  EXPECT_EQ(image->size(), (Size{30, 20}));
  EXPECT_EQ(image->contentSize(), (Size{100, 100}));
  EXPECT_EQ(image->renderer().size(), (Size{30, 20}));
}

TEST_F(WidgetTest, ACopyHasAllButWhatRuns) {
  const auto row = named("row");
  row->setSize({300, 100});
  row->setBackground({1, 2, 3});
  // A plain node is not a widget and is left out of the copy, which is why the copy has one child
  // and not two.
  row->add(make<Node>());
  const auto button = named<Button>("buy", row);
  button->setPictures(kCell);
  button->setTitle("Buy");
  button->setTitleColor({10, 20, 30});
  button->setPosition(Point{50, 50});
  button->setTag(7);
  button->setZ(3);
  button->run(make<MoveBy>(1.0f, Point{5, 5}));
  std::vector<std::string> bought;
  // The handler names the parent of the sender it is given, so it shows whether the copied button
  // passes itself or the original.
  button->onTap([&](Widget& sender) { bought.push_back(sender.parent()->name()); });

  const auto copy = row->clone();
  copy->setName("copy");
  stage.group().add(copy);
  EXPECT_EQ(copy->childCount(), 1u);
  const auto& twin = copy->get<Button>("buy");
  EXPECT_EQ(twin.title(), "Buy");
  EXPECT_EQ(twin.titleRenderer().color(), (Color{10, 20, 30}));
  EXPECT_EQ(copy->childByTag(7), &twin);
  EXPECT_EQ(twin.z(), 3);
  EXPECT_EQ(twin.actionCount(), 0u);
  // Only the copy is on the stage, so the tap can reach no other button of this name.
  stage.game.tap("buy");
  EXPECT_THAT(bought, ElementsAre("copy"));
}

TEST_F(WidgetTest, AReplacedWidgetLeavesItsPlaceToTheOther) {
  const auto panel = named("panel");
  const auto fight = named("fight", panel);
  fight->setPosition(Point{10, 20});
  fight->setZ(5);
  const auto revive = named("revive");
  // The newcomer takes over parent, position and z. The Ref held by the test keeps the replaced
  // widget alive outside the tree, so it can be put back later.
  fight->replaceWith(revive);
  EXPECT_EQ(revive->parent(), panel);
  EXPECT_EQ(revive->position(), (Point{10, 20}));
  EXPECT_EQ(revive->z(), 5);
  revive->replaceWith(fight);
  EXPECT_EQ(fight->parent(), panel);
  EXPECT_FALSE(revive->parent());
}

TEST_F(WidgetTest, ARowIsArrangedInTheOrderOfAdding) {
  const auto row = stage.add({0, 0, 400, 100});
  row->setArrangement(Layout::Arrangement::Horizontal);
  // The margin leaves 10 on the left and 5 on the right, so the second cell starts at 10 + 50 + 5
  // + 10 = 75. Gravity 5 centres a cell in the height of the row: a height of 20 in 100 starts at
  // 40.
  const auto cell = [&](int z, float height) {
    const auto widget = make<Widget>();
    widget->setSize({50, height});
    widget->setMargin({10, 0, 5, 0});
    widget->setGravity(5);
    row->add(widget, z);
    return widget;
  };
  // The first cell has the higher z, so arranging by z would put it last.
  const auto first = cell(9, 20);
  const auto second = cell(0, 40);
  stage.game.step();
  EXPECT_EQ(first->worldRect(), Rect(10, 40, 50, 20));
  EXPECT_EQ(second->worldRect(), Rect(75, 30, 50, 40));
  // The new width shows only after the next step, which moves the second cell to 10 + 80 + 5 + 10
  // = 105.
  first->setSize({80, 20});
  stage.game.step();
  EXPECT_EQ(second->worldRect(), Rect(105, 30, 50, 40));
}

TEST_F(WidgetTest, AButtonShowsItsStateAndKeepsItsPicturesWithoutTheirSheet) {
  const auto button = named<Button>("button", &stage.group());
  button->setPictures(kCell, "wide.png");
  button->setPosition(Point{300, 300});
  const Rect normal = button->renderer().frame().source;
  // The second picture has not been shown yet, so the button must have got hold of it when the
  // pictures were set and cannot look it up by name on the press.
  frames().removeSheet("test.plist");
  touches().began(1, {300, 300});
  EXPECT_NE(button->renderer().frame().source, normal);
  // Taking the focus away brings the normal picture back although the finger is still down.
  button->setFocused(false);
  EXPECT_EQ(button->renderer().frame().source, normal);
  touches().ended(1, {300, 300});
  button->setHighlighted(true);
  EXPECT_NE(button->renderer().frame().source, normal);
  // The button is still highlighted here, so being dull has to come first, and without a picture
  // for it the normal one is used.
  button->setBright(false);  // without a dull picture
  EXPECT_EQ(button->renderer().frame().source, normal);
}

TEST_F(WidgetTest, OnlyThePlayerRaisesTheEventsOfACheckBox) {
  const auto box = named<CheckBox>("sound", &stage.group());
  box->setPictures(kCell, "wide.png");
  box->setPosition(Point{300, 300});
  std::vector<bool> heard;
  box->onChange([&](CheckBox&, bool selected) { heard.push_back(selected); });
  // Selecting by code changes the state without an event. That is why the first tap reports false
  // and the second true.
  box->setSelected(true);
  stage.game.tap("sound");
  stage.game.tap("sound");
  EXPECT_THAT(heard, ElementsAre(false, true));
}

TEST_F(WidgetTest, ABarRunsToTheTopAsOftenAsAskedAndThenShowsItsValue) {
  const auto bar = named<LoadingBar>("bar", &stage.group());
  bar->setPercent(85);
  bar->runEffect(1, 37);
  std::vector<int> shown;
  for (int frame = 0; frame < 15; ++frame) {
    stage.game.step();
    shown.push_back(bar->percent());
  }
  // The bar climbs by 10 a frame and stops at 100 instead of passing it, so 85 gives 95 and then
  // 100. One full run from 0 follows, as asked, and then the final 37, which appears twice to show
  // that the effect is over.
  EXPECT_THAT(shown, ElementsAre(95, 100, 0, 10, 20, 30, 40, 50, 60, 70, 80, 90, 100, 37, 37));
  bar->setPercent(-5);
  EXPECT_EQ(bar->percent(), 0);
}

TEST_F(WidgetTest, AFieldTakesTextWhileItHoldsTheKeyboard) {
  const auto field = named<TextField>("name", &stage.group());
  field->setSize({200, 40});
  field->setPosition(Point{300, 300});
  field->setLimit(8);
  using Event = TextField::Event;
  std::vector<Event> events;
  field->onEvent([&](TextField&, Event event) { events.push_back(event); });
  field->setText("a e");
  stage.game.tap("name");
  // An accent for the "e", a letter that no font has, and its wish for colours.
  stage.game.type("\u0301\U00050000\uFE0F€x\n");
  // The accent joins the "e" that was there before, so typing can change the last letter of the
  // old text. The two characters that cannot be shown are dropped, and the newline is not taken
  // into the text.
  EXPECT_EQ(field->text(), "a é€");
  // Deleting takes a whole letter: the euro sign goes at once, although it is three bytes long.
  field->deletePressed();
  EXPECT_EQ(field->text(), "a é");
  stage.game.tap(Point{900, 600});
  EXPECT_FALSE(field->hasKeyboard());
  // All that was typed in one go raises a single Insert.
  EXPECT_THAT(events, ElementsAre(Event::GotFocus, Event::Insert, Event::Delete, Event::LostFocus));
  field->onEvent(nullptr);

  field->openKeyboard();
  // A field that leaves the tree must let go of the keyboard, or keys would go on reaching
  // something no longer on the screen.
  field->removeFromParent();
  EXPECT_FALSE(field->hasKeyboard());

  field->setOpensByItself(true);
  stage.group().add(field);
  EXPECT_FALSE(field->hasKeyboard()) << "a phone's would cover the game";
  // Opening by itself happens on being added, so the field is taken out and put back once there is
  // a listener for keys.
  field->removeFromParent();
  Desk desk;
  stage.group().add(field);
  EXPECT_TRUE(field->hasKeyboard());
}

}  // namespace
