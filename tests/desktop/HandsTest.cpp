// What stands in for fingers: keys, the mouse's wheel, and scripted taps.
#include "app/Hands.h"

#include "Classes/basic/map/HudLayer.h"
#include "Classes/basic/panel/BasePanel.h"
#include "app/Finger.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/TextField.h"
#include "engine/ui/TouchGroup.h"
#include "tests/kit/Stage.h"

using eng::Point;

namespace {

// A pad and a fire button, as in a fight.
class HandsTest : public Stage, public HudLayerDelegate {
protected:
  // The member hands is constructed before this body runs and is given neither control, so it has
  // to find the pad and the button later.
  HandsTest() {
    BaseScene& scene = *BaseScene::running();
    scene.addLayer(LAYER_ID_HUD);
    scene.addLayer(LAYER_ID_FIGHT_UI);
    pad().setDelegate(this);
    pad().Active();
    fire = add<eng::ui::Layout>({1000, 50, 100, 100});
    fire->setName("fire_button");
  }

  // Touches must end while the button and this delegate still exist; the members are destroyed
  // after this body.
  ~HandsTest() override { eng::touches().cancelAll(); }

  static HudLayer& pad() { return *BaseScene::running()->getLayer<HudLayer>(LAYER_ID_HUD); }
  bool isFiring() const { return fire->finger().has_value(); }

  template <class Kind>
  static eng::Ref<Kind> add(const eng::Rect& place) {
    // With its anchor at {0, 0} the widget's position is its corner, so it covers exactly the
    // given place.
    const auto widget = eng::make<Kind>();
    widget->setAnchor({0, 0});
    widget->setSize(place.size());
    widget->setPosition(place.corner());
    widget->setTouchEnabled(true);
    BaseScene::running()->getLayer(LAYER_ID_FIGHT_UI)->add(widget);
    return widget;
  }

  // A new direction and a held one both set way, and the end of the touch clears it. It thus shows
  // the last thing the pad told.
  void didChangeDirectionTo(HudLayer&, Point direction) override { way = direction; }
  void isHoldingDirection(HudLayer&, Point direction) override { way = direction; }
  void simpleDPadTouchEnded(HudLayer&) override { way = {}; }

  const Hands hands;
  eng::Ref<eng::ui::Layout> fire;
  Point way;
};

}  // namespace

TEST_F(HandsTest, WalkAndFireAtOnceUntilTheLastKeyIsUp) {
  game.press("D");
  game.press("Space");
  game.press("Up");
  game.press("J");
  EXPECT_EQ(way, (Point{1, 1}));
  game.release("D");
  game.release("Space");
  // With D up only Up is left, so x falls back to 0. J still holds the button that Space has let
  // go.
  EXPECT_EQ(way, (Point{0, 1}));
  EXPECT_TRUE(isFiring());

  eng::keys().releaseAll();  // the window has lost the focus
  game.step();
  EXPECT_EQ(way, Point{});
  EXPECT_FALSE(isFiring());
}

TEST_F(HandsTest, HeldKeysGoOnWhenTheirControlsAreBack) {
  game.press("A");
  pad().Inactive();
  fire->setTouchEnabled(false);
  // Cleared by hand, so that a direction seen later must have been reported anew.
  way = {};
  game.press("Space");
  EXPECT_EQ(way, Point{});
  EXPECT_FALSE(isFiring());

  pad().Active();
  fire->setTouchEnabled(true);
  // A and Space are still down from before. One step has to bring them back to their controls
  // without a new press.
  game.step();
  EXPECT_EQ(way, (Point{-1, 0}));
  EXPECT_TRUE(isFiring());
}

TEST_F(HandsTest, APanelTakesNoKeyButEscape) {
  BasePanel panel("ui_v2/CoinGetWayPanelUI.ExportJson");
  panel.open();
  game.run(0.5);
  game.hit("Space");
  game.press("D");
  EXPECT_TRUE(panel.isOpen());
  EXPECT_EQ(way, Point{});
  game.hit("Escape");
  EXPECT_FALSE(panel.isOpen());
}

TEST_F(HandsTest, WhatIsTypedMovesNobody) {
  game.tap(*add<eng::ui::TextField>({500, 400, 300, 60}));
  game.press("D");
  EXPECT_EQ(way, Point{});
}

TEST_F(HandsTest, AWidgetThatGoesUnderAScriptedFingerCostsTheNextNoTap) {
  std::string taps;
  const auto addNamed = [&](const char* name, const eng::Rect& place) {
    const auto widget = add<eng::ui::Layout>(place);
    widget->setName(name);
    widget->onTap([&taps, name] { taps += name; });
    return widget;
  };
  const auto a = addNamed("a", {100, 500, 50, 50});
  addNamed("b", {300, 500, 50, 50});
  Finger finger("a,b");
  finger.move(1);
  EXPECT_TRUE(a->finger());
  // The widget goes while the finger is still on it, so its own tap never comes. The script must
  // get on to b nevertheless.
  a->removeFromParent();
  for (int i = 0; i < 6; ++i) finger.move(0.5f);
  EXPECT_EQ(taps, "b");
}

TEST_F(HandsTest, TheWheelScrollsTheListUnderThePointer) {
  const auto list = add<eng::ui::ScrollView>({500, 300, 200, 200});
  // The content is 500 high in a view of 200, so its y runs from 200 - 500 = -300 to 0. A pointer
  // at x 400 misses the list, which begins at 500, and 50 turns stop at 0.
  list->setInnerSize({200, 500});
  eng::ui::turnWheel({400, 400}, -1);
  EXPECT_EQ(list->innerPosition().y, -300);
  eng::ui::turnWheel({600, 400}, -1);
  EXPECT_GT(list->innerPosition().y, -300);
  eng::ui::turnWheel({600, 400}, -50);
  EXPECT_EQ(list->innerPosition().y, 0);
}
