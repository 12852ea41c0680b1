// Panels as the player meets them: opening, stacking, chaining and closing.
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/basic/scene/GameLayer.h"
#include "engine/app/View.h"
#include "tests/kit/Stage.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// A panel of 400 x 300 that counts what happens to it.
class TestPanel : public BasePanel {
public:
  // The empty file name goes with a layout built by hand. It is made here and kept in a reference
  // until initUI hands it to the base.
  explicit TestPanel(PanelStyle style = {}) : BasePanel("", style) {
    const eng::Ref<eng::ui::Layout> root = eng::make<eng::ui::Layout>();
    root->setSize({400, 300});
    m_content = root;
  }

  int refreshes = 0;
  int openings = 0;
  // Counts how often the panel comes to the top again because the one above it closed.
  void refresh() override { ++refreshes; }

private:
  void initUI() override {
    setRootLayout(m_content);
    add(m_content);
    // The panel itself spans the whole visible screen and only its content is 400 x 300. That is
    // how it can notice a tap beside the content.
    setSize(eng::view().visibleSize());
    setPopType(POP_CENTER);
  }
  void onOpen() override { ++openings; }

  eng::Ref<eng::ui::Layout> m_content;
};

class Panels : public Stage {
protected:
  // Asks the running scene on every call, since a scene change brings another layer.
  UIBoxLayer& layer() { return *BaseScene::running()->getLayer<UIBoxLayer>(LAYER_ID_UI); }

  // The content is centred on 1280 x 720 and so covers x from 440 to 840 and y from 210 to 510.
  // This point is its middle, and the next one lies well outside.
  const eng::Point inside{640, 360};
  const eng::Point beside{100, 100};
};

}  // namespace

TEST_F(Panels, KeepTapsFromTheSceneAndCloseByATapBesideThem) {
  int mapTaps = 0;
  eng::Object owner;
  auto* const map = BaseScene::running()->getLayer<GameLayer>(LAYER_ID_GAME);
  map->addHitEventListener({&owner, [&] { ++mapTaps; }});
  const eng::Point onMap{1000, 600};
  game.tap(onMap);
  EXPECT_EQ(mapTaps, 1);

  TestPanel panel;
  panel.open();
  game.step();
  game.tap(inside);
  // A touch that begins beside the content but ends on it is no tap beside the panel, so the panel
  // stays open.
  game.drag(beside, inside);
  EXPECT_TRUE(panel.isOpen());
  game.tap(beside);
  EXPECT_FALSE(panel.isOpen());
  // The tap that closed the panel was used up by it and did not go on to the map.
  EXPECT_EQ(mapTaps, 1);
  EXPECT_EQ(effects().size(), 2u);  // open and close
  game.tap(onMap);
  EXPECT_EQ(mapTaps, 2);
}

TEST_F(Panels, TheTopOneDecidesAboutTheBackButton) {
  TestPanel lower({.backButton = true, .backgroundImage = true});
  TestPanel upper({.clickOutToClose = false});
  lower.open();
  upper.open();
  EXPECT_TRUE(upper.isPanelOnTop());
  // The back button follows the top panel, which wants none. The background image stays, because
  // the lower panel that asked for it is still open.
  EXPECT_FALSE(game.has("back_btn"));
  EXPECT_TRUE(layer().isBgImgVisible());
  game.tap(beside);
  EXPECT_TRUE(upper.isOpen());

  upper.close();
  // Closing the upper panel refreshes the one below, and its back button returns.
  EXPECT_EQ(lower.refreshes, 1);
  game.tap("back_btn");
  EXPECT_FALSE(lower.isOpen());
  EXPECT_FALSE(layer().isBgEnabled());
  EXPECT_FALSE(layer().isBgImgVisible());
}

TEST_F(Panels, AnEndedOneMayCloseTheOneBelow) {
  class Question : public TestPanel {
  public:
    Question() : TestPanel({.backButton = true}) {}
    // Runs while the upper panel is still inside its own close. The stack therefore changes in the
    // middle of that call, and afterwards neither a panel nor the back button may be left.
    void refresh() override { close(); }
  };
  Question lower;
  TestPanel upper;
  lower.open();
  upper.open();
  upper.close();
  EXPECT_FALSE(lower.isOpen());
  EXPECT_FALSE(game.has("back_btn"));
}

TEST_F(Panels, ASequenceLeadsBack) {
  TestPanel first, second;
  first.open();
  // Opening in sequence closes the first panel and remembers it, so closing the second one brings
  // it back. The first has no predecessor, and closing it ends the chain.
  second.openInSeq(&first);
  EXPECT_FALSE(first.isOpen());
  second.close();
  EXPECT_TRUE(first.isOpen());
  first.close();
  EXPECT_FALSE(first.isOpen() || second.isOpen());
}

TEST_F(Panels, ASceneChangeClosesThemAllForGood) {
  TestPanel first, second, third;
  first.open();
  second.openInSeq(&first);
  third.open();
  // Closing the second panel would normally reopen the first. Here the chain has to be forgotten,
  // which the single opening of the first panel proves.
  BaseScene::running()->cleanUI();
  EXPECT_FALSE(first.isOpen() || second.isOpen() || third.isOpen());
  EXPECT_EQ(first.openings, 1);

  third.open();
  enter(eng::make<EmptyScene>());
  EXPECT_FALSE(third.isOpen());
  // A panel that was closed by a scene change is not spent: it opens again in the new scene.
  third.open();
  EXPECT_TRUE(third.isOpen());
}

TEST_F(Panels, WithoutTheirLayoutTheyAreEmptyAndSaySo) {
  class LostPanel : public BasePanel {
  public:
    LostPanel() : BasePanel("ui_v2/there_is_none.ExportJson") {}
    // There is no such label, yet the call must do no harm. Both the lost layout and the lost
    // widget are named in the log.
    void onOpen() override { m_name->setText("Max"); }
    Child<eng::ui::Label> m_name{*this, "name_txt"};
  };
  LostPanel panel;
  panel.open();
  game.step(3);
  EXPECT_TRUE(panel.isOpen());
  EXPECT_THAT(game.log(), Contains(HasSubstr("there_is_none")));
  EXPECT_THAT(game.log(), Contains(HasSubstr("name_txt")));
  panel.close();
}

TEST_F(Panels, OneThatIsOpenedAgainComesToTheTop) {
  TestPanel first, second, third;
  // Opening the first panel again moves it instead of stacking it twice. From the bottom the order
  // becomes second, first, third, and the taps close them from the top down.
  for (TestPanel* const panel : {&first, &second, &first, &third}) panel->open();
  for (const TestPanel* const panel : {&third, &first, &second}) {
    EXPECT_TRUE(panel->isPanelOnTop());
    game.tap(beside);
    EXPECT_FALSE(panel->isOpen());
  }
}

TEST_F(Panels, AFingerThatIsDownTapsNothingOnceItsPanelIsCovered) {
  TestPanel panel, other;
  // Two ways to cover a panel: the overlay of a wait and another panel.
  const std::function<void()> covers[] = {[] { BasePanel::showLoading(); }, [&] { other.open(); }};
  for (const auto& cover : covers) {
    panel.open();
    // Lifted without a cover, this finger would close the panel. The cover comes between press and
    // lift, so the touch no longer counts as a tap.
    game.hold(1, beside);
    cover();
    game.lift(1);
    EXPECT_TRUE(panel.isOpen());
    // Takes the overlay of the first round away, so that the next press reaches the panel again.
    BasePanel::closeLoading();
  }
}

TEST_F(Panels, TheWaitTakesAllTouchesAndGivesUp) {
  TestPanel panel;
  panel.open();
  eng::Object owner;
  int timeouts = 0;
  panel.showLoading({&owner, [&] { ++timeouts; }});
  // The wait lasts about ten seconds. At 9.8 it still swallows the tap that would close the panel,
  // and 0.3 seconds later it has ended and called the handler once.
  game.run(9.8);
  game.tap(beside);
  EXPECT_TRUE(panel.isOpen());
  EXPECT_TRUE(panel.getIsInLoading());
  game.run(0.3);
  EXPECT_EQ(timeouts, 1);
  EXPECT_FALSE(panel.getIsInLoading());

  // A scene that goes while it waits takes the overlay along; the next wait shows again.
  panel.showLoading({&owner, [&] { ++timeouts; }});
  enter(eng::make<EmptyScene>());
  EXPECT_FALSE(panel.getIsInLoading());
  // Longer than a whole wait, to show that the handler of the abandoned one is not called later.
  game.run(12);
  EXPECT_EQ(timeouts, 1);
  panel.showLoading();
  EXPECT_TRUE(panel.getIsInLoading());
  panel.closeLoading();
}

TEST_F(Panels, TheDialogAsksAndCallsBackOnlyOnYes) {
  CommonDialog& dialog = the<CommonDialog>();
  eng::Object owner;
  int confirmed = 0;
  const eng::Handler<> onYes{&owner, [&] { ++confirmed; }};

  dialog.show("Sell it?", onYes, "Sell", "Keep");
  game.step();
  EXPECT_EQ(game.textOf("desc_txt"), "Sell it?");
  EXPECT_EQ(game.textOf("yes_btn"), "Sell");
  game.tap("no_btn");
  EXPECT_FALSE(dialog.isOpen());
  EXPECT_EQ(confirmed, 0);

  // The second call takes over the open dialog and drops the handler of the question. Yes then
  // only closes the notice, and nothing is confirmed.
  dialog.show("Sell it?", onYes, "Sell", "Keep");
  dialog.show("Sold out.");  // replaces the question in place
  EXPECT_FALSE(game.has("no_btn"));
  game.tap("yes_btn");
  EXPECT_EQ(confirmed, 0);

  dialog.show("It is going.");
  game.step();
  // The finger goes down on the button under one text and up under another. That must not count as
  // consent to the new text.
  game.hold(1, "yes_btn");
  dialog.show("It is gone.");
  game.lift(1);
  EXPECT_TRUE(dialog.isOpen()) << "nobody has read that";

  dialog.show("Sold.", onYes, "");
  // The guide knows the button as ok_btn, while the layout calls it yes_btn.
  EXPECT_EQ(dialog.getGuideNodeByName("ok_btn"), game.find("yes_btn"));
  game.tap("yes_btn");
  EXPECT_EQ(confirmed, 1);
  EXPECT_FALSE(dialog.isOpen());
}

TEST_F(Panels, OneWithoutItsLayoutIsLeftByATap) {
  // Taps beside it are switched off, but without a layout there is no button to leave by either. A
  // tap in the middle therefore closes the panel all the same.
  BasePanel panel("ui_v2/Gone.ExportJson", {.clickOutToClose = false});
  panel.open();
  game.tap(inside);
  EXPECT_FALSE(panel.isOpen());
}
