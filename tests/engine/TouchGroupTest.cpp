// Which widget gets a finger, and what it hears of it.
#include <gmock/gmock.h>

#include "engine/ui/ListView.h"
#include "tests/engine/Stage.h"

using namespace eng;
using namespace eng::ui;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class TouchGroupTest : public testing::Test {
protected:
  Ref<Layout> touchable(const std::string& name, const Rect& place, Node* parent = nullptr) {
    const Ref<Layout> widget = stage.add(place, parent);
    widget->setName(name);
    widget->setTouchEnabled(true);
    // Moves are left out, as the tests look only at how a touch begins and ends. The names are
    // picked by the value of the phase, so their order must match that of TouchPhase.
    widget->onTouch([this, name](Widget&, TouchPhase phase) {
      constexpr const char* kPhases[] = {"began", "moved", "ended", "cancelled"};
      if (phase != TouchPhase::Moved)
        heard.push_back(name + " " + kPhases[static_cast<size_t>(phase)]);
    });
    return widget;
  }
  // Who hears of a tap there.
  std::string hit(Point at) {
    heard.clear();
    stage.game.tap(at);
    // The name is everything before the first blank of the first entry, so names used with this
    // must not contain blanks.
    return heard.empty() ? "" : heard[0].substr(0, heard[0].find(' '));
  }

  Stage stage;
  std::vector<std::string> heard;
};

// The child stands at {50, 50} in front and so covers 150 to 350 across and 150 to 170 up. The
// point {300, 160} is therefore on the child but outside front, which ends at 200.
TEST_F(TouchGroupTest, TheTopmostTouchableWidgetGetsTheFinger) {
  const auto back = touchable("back", {0, 0, 400, 400});
  const auto front = touchable("front", {100, 100, 100, 100});
  const auto child = touchable("child", {50, 50, 200, 20}, front);  // reaches beyond its parent
  EXPECT_EQ(hit({110, 110}), "front");
  EXPECT_EQ(hit({160, 160}), "child");
  EXPECT_EQ(hit({300, 160}), "child");
  EXPECT_EQ(hit({300, 300}), "back");
  EXPECT_EQ(hit({500, 500}), "");

  // Each change is switched on, tried at the point where the child sticks out of its parent, and
  // switched off again, so that the cases do not add up. Disabling, hiding or clipping the parent
  // takes the child along, while making the parent untouchable does not.
  const struct {
    const char* change;
    std::function<void(bool)> set;
    const char* hit;
  } kChanges[] = {
      {"untouchable parent", [&](bool on) { front->setTouchEnabled(!on); }, "child"},
      {"disabled parent", [&](bool on) { front->setEnabled(!on); }, "back"},
      {"hidden parent", [&](bool on) { front->setVisible(!on); }, "back"},
      {"clipping parent", [&](bool on) { front->setClipping(on); }, "back"},
      {"dull child", [&](bool on) { child->setBright(!on); }, "child"},
      {"untouchable child", [&](bool on) { child->setTouchEnabled(!on); }, "back"},
      {"parent behind", [&](bool on) { front->setZ(on ? -1 : 0); }, "back"},
      {"parent scaled to nothing", [&](bool on) { front->setScale(on ? 0 : 1); }, "back"},
      {"hidden layer", [&](bool on) { stage.group().setVisible(!on); }, ""},
  };
  for (const auto& [change, set, expected] : kChanges) {
    set(true);
    EXPECT_EQ(hit({300, 160}), expected) << change;
    set(false);
  }
}

TEST_F(TouchGroupTest, ATapEndsOnlyInsideTheWidget) {
  touchable("button", {100, 100, 100, 100});
  stage.game.drag({150, 150}, {160, 160});
  EXPECT_THAT(heard, ElementsAre("button began", "button ended"));
  heard.clear();
  // The finger is lifted at x = 500, far outside the widget that ends at 200, so the touch is
  // cancelled and would not count as a tap.
  stage.game.drag({150, 150}, {500, 160});
  EXPECT_THAT(heard, ElementsAre("button began", "button cancelled"));
}

// What matters is whether the widget is still in the tree: one that was only switched off hears
// the normal end, one that was taken out hears a cancel. Either way exactly one end follows the
// start.
TEST_F(TouchGroupTest, AHeldFingerIsHeardToItsEndWhateverHappensToTheWidget) {
  const struct {
    const char* change;
    std::function<void(Widget&)> apply;
    const char* end;
  } kCases[] = {
      {"hidden", [](Widget& fire) { fire.setVisible(false); }, "fire ended"},
      {"disabled", [](Widget& fire) { fire.setEnabled(false); }, "fire ended"},
      {"untouchable", [](Widget& fire) { fire.setTouchEnabled(false); }, "fire ended"},
      {"removed", [](Widget& fire) { fire.removeFromParent(); }, "fire cancelled"},
      {"parent removed", [](Widget& fire) { fire.parent()->removeFromParent(); }, "fire cancelled"},
  };
  for (const auto& [change, apply, end] : kCases) {
    heard.clear();
    const auto panel = stage.add({0, 0, 300, 300});
    const auto fire = touchable("fire", {100, 100, 100, 100}, panel);
    touches().began(1, {150, 150});
    apply(*fire);
    touches().ended(1, {150, 150});
    EXPECT_THAT(heard, ElementsAre("fire began", end)) << change;
    // In the last case the panel has already lost its parent, so this call must also work without
    // one.
    panel->removeFromParent();
  }
}

TEST_F(TouchGroupTest, FingersGoSideBySideAndOneWidgetHearsOne) {
  touchable("pad", {0, 0, 100, 100});
  touchable("fire", {200, 0, 100, 100});
  touches().began(1, {50, 50});
  touches().began(2, {250, 50});
  // The third finger lands on a widget that the second one holds. It is ignored from start to end,
  // so lifting it must not end the second finger's touch.
  touches().began(3, {260, 50});
  touches().ended(3, {260, 50});
  touches().ended(2, {250, 50});
  touches().ended(1, {50, 50});
  EXPECT_THAT(heard, ElementsAre("pad began", "fire began", "fire ended", "pad ended"));
}

// Deleting the panel in the handler also destroys the button and the very function that is
// running. The group must not use either of them afterwards, even with the rest of the drag still
// to come.
TEST_F(TouchGroupTest, AWidgetMayEndItselfAndItsPanelInItsOwnEvent) {
  struct Panel : Layout {
    Layout button;  // held by value: it dies with the panel
  };
  for (const TouchPhase when : {TouchPhase::Began, TouchPhase::Moved, TouchPhase::Ended}) {
    // No Ref holds the panel here, so the delete in the handler is what ends it.
    auto* const panel = new Panel;  // under a sole owner
    panel->setSize({300, 300});
    panel->button.setSize({100, 100});
    panel->button.setTouchEnabled(true);
    panel->button.onTouch([&](Widget&, TouchPhase phase) {
      if (phase == when) delete panel;
    });
    panel->add(&panel->button);
    stage.group().add(panel);
    stage.game.drag({50, 50}, {60, 60});
    // Empty children show that the delete happened in each phase and that the dying panel left the
    // group by itself.
    EXPECT_THAT(stage.group().children(), IsEmpty());
  }
}

TEST_F(TouchGroupTest, AnOverlayLetsFingersThroughItsHole) {
  struct Overlay : Layout {
    bool hitTest(Point world) const override {
      // The hole is given in world coordinates, so it would stay where it is if the overlay moved.
      return Layout::hitTest(world) && !Rect(100, 100, 50, 50).contains(world);
    }
  };
  touchable("below", {0, 0, 400, 400});
  const auto overlay = stage.add<Overlay>({0, 0, 1280, 720});
  overlay->setTouchEnabled(true);
  EXPECT_EQ(hit({120, 120}), "below");
  // Outside the hole the overlay takes the finger, and as it has no handler that writes to heard,
  // nobody is named.
  EXPECT_EQ(hit({200, 200}), "");
}

}  // namespace
