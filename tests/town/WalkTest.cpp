// The hero in the city: walking, the people, the portal, and the way into the next area.
#include "Classes/basic/map/HudLayer.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/city/EntryScene.h"
#include "Classes/game/city/hud/CityScreenView.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/plot/PlotControl.h"
#include "Classes/game/setting/CSetPanel.h"
#include "Classes/game/setting/SetSysControl.h"
#include "Classes/game/warmap/WarMapControl.h"
#include "Classes/game/warmap/WarMapPanel.h"
#include "engine/app/View.h"
#include "engine/files/Files.h"
#include "tests/town/TownTest.h"

using namespace eng;
using testing::HasSubstr;

namespace {

constexpr uint32_t kMayor = 1;
constexpr uint32_t kBolt = 2;
constexpr uint32_t kCaptain = 5;
constexpr uint32_t kNorthwards = 14;  // from the mayor to the captain; it opens the peak
// The tests take positions with value() and people with at(), so a person listed under the wrong
// area ends a test with an exception instead of a plain failure.
const std::map<unsigned, std::vector<uint32_t>> kPeople{{kHarbour, {1, 2, 3, 4, 7}},
                                                        {kPeak, {5, 6, 8}}};

class WalkTest : public TownTest {
protected:
  // Takes a place in the coordinates of the scene's foreground. It depends on where the view
  // stands at this moment, so after the hero has been set elsewhere a step must pass before the
  // next tap.
  void tapGround(Point place) {
    game.tap(city().getSceneForeground()->toWorld(place) - view().visibleOrigin());
  }
  Point placeOf(uint32_t npcID) { return city().getTownsfolk().positionOf(npcID).value(); }
  // Tells only that he stands still within the limit, not where he stands or why he stopped. The
  // tests therefore check his position themselves afterwards.
  bool arrives() {
    return game.waitFor([] { return !the<CityControl>().isHeroMoving(); }, 20);
  }
  // The movement of the mark over that person; empty without one.
  std::string markOver(uint32_t npcID) {
    // A mark belongs to a person when its parent node stands at exactly that person's position;
    // the comparison has no tolerance. The first match decides.
    for (const Armature* const mark : nodesOf<Armature>(*city().getSceneForeground())) {
      if (mark->armatureName() == "ut00020" && mark->parent()->position() == placeOf(npcID))
        return mark->currentMovement();
    }
    return "";
  }
};

TEST_F(WalkTest, ThePadWalksTheHeroAndTheViewFollows) {
  enterGame();
  const Point start = hero().position();
  const Point pad = city().getLayer<HudLayer>(LAYER_ID_HUD)->baseCentre() - view().visibleOrigin();
  game.hold(1, pad + Point{-30, 0});
  // Only this stretch moves him sideways, by about 330. The hold that follows points straight down
  // and changes x no further.
  game.run(1);
  game.hold(1, pad + Point{0, -30});
  game.run(2);
  game.lift(1);
  game.run(1);
  EXPECT_NEAR(hero().position().x, start.x - 330, 20);
  EXPECT_EQ(hero().position().y, 0) << "the ground ends there";
  EXPECT_NEAR(hero().toWorld({}).x, view().visibleMiddle().x, 1);
  // Two directions and one lift make two moves and one final position. A message for each frame of
  // walking would break these counts.
  EXPECT_EQ(timesSent(vmsg::CMD_SCENE_MOVE), 2);
  EXPECT_EQ(timesSent(vmsg::CMD_SCENE_SET_POSITION), 1);
}

TEST_F(WalkTest, ATapSendsHimToTheNearestGround) {
  enterGame();
  const float x = hero().position().x - 200;
  tapGround({x, 450});
  ASSERT_TRUE(arrives());
  // The tap at 450 lies above the ground, so he keeps its x and stops at the upper edge of what
  // can be walked on.
  EXPECT_NEAR(hero().position().distance({x, city().getWalkHeight()}), 0, 2);
}

TEST_F(WalkTest, WhoeverHoldsThePadHasLeftThePath) {
  enterGame();
  const Point start = hero().position();
  tapGround(start + Point{400, 0});
  game.run(0.3);
  game.press("A");
  game.run(1);
  game.release("A");
  // Were the path only suspended, he would take it up again here. At the pace of the pad test he
  // is first about 100 to the right, then about 230 to the left, and this last stretch would bring
  // him back past the start.
  game.run(1);
  EXPECT_LT(hero().position().x, start.x - 100);
}

TEST_F(WalkTest, WhoeverHasTheTaskWearsAMarkAndTellsItsStory) {
  enterGame();
  EXPECT_EQ(markOver(kMayor), "fly_t_xh");
  EXPECT_EQ(markOver(kBolt), "");
  // Puts him 300 to the left, near enough to have the person in view and far enough that he must
  // walk. The steps let the view catch up before the tap is worked out from it.
  hero().SetEnityPosition(placeOf(kBolt) - Point{300, 0});
  game.step(2);
  tapGround(placeOf(kBolt) + Point{0, 60});
  ASSERT_TRUE(arrives());
  EXPECT_LE(hero().position().distance(placeOf(kBolt)), Townsfolk::kReach);
  EXPECT_FALSE(the<PlotControl>().isShowing());

  // With task 1 ready to be handed in, the mark passes from the mayor to the other person and
  // changes its movement.
  changeRole(atTask(1, vmsg::TASK_COMMITTABLE));
  EXPECT_EQ(markOver(kMayor), "");
  EXPECT_EQ(markOver(kBolt), "fly_w_xh");
  game.savePicture("town_visit.png");
  // He already stands within reach from the walk before, so the story has to show at once, without
  // waiting for him to arrive.
  tapGround(placeOf(kBolt) + Point{0, 60});
  EXPECT_TRUE(the<PlotControl>().isShowing());
}

TEST_F(WalkTest, ATaskAboveThePlayersLevelIsNotTold) {
  enterGame(atTask(kNorthwards, vmsg::TASK_RECEIVABLE));
  the<CityControl>().moveToNPC(kMayor);
  ASSERT_TRUE(arrives());
  // He is sent to the mayor as if to take the task, but gets a text with the level 10 in it
  // instead of the story.
  EXPECT_THAT(game.textOf("desc_txt"), HasSubstr("10"));
  EXPECT_FALSE(the<PlotControl>().isShowing());
}

TEST_F(WalkTest, HoweverHeGetsToThePortalItOpensTheWarMapOnceForEachVisit) {
  enterGame(atTask(2, vmsg::TASK_IN_PROGRESS));
  const auto& gate = city().getMap().npcPoints.at(0);
  const Point portal = city().placeOf(gate.x, gate.y);
  // Entering with this task under way puts him right before the portal. Standing there from the
  // start does not count as a visit, so the war map has to be closed still.
  EXPECT_EQ(hero().position(), (Point{portal.x, 100}));
  BasePanel& warMap = the<WarMapControl>().getWarMapPanel();
  EXPECT_FALSE(warMap.isOpen());

  // The inner function copies the portal and the offset, because it is called later from the
  // table, when the argument of this call is long gone.
  const auto tapBeside = [&](Point place) { return [=, this] { tapGround(portal + place); }; };
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"led by a task", [] { the<CityControl>().moveToBattlePortal(); }},
      {"a tap on its foot", tapBeside({0, 10})},
      {"a tap on its edge", tapBeside({-40, 100})},
      {"a tap on its top", tapBeside({0, 180})},
  };
  for (const auto& [way, go] : ways) {
    SCOPED_TRACE(way);
    go();
    ASSERT_TRUE(game.waitFor([&] { return warMap.isOpen(); }, 5));
    settle();
    game.hit("Escape");
    game.run(1);
    EXPECT_FALSE(warMap.isOpen());
    // He is still at the portal after the map was closed and more time has passed, which shows
    // that staying there does not open it again.
    EXPECT_LT(hero().position().distance(portal), 50);
    // Leads him away from the portal, so that the next round begins a new visit. Without this the
    // map would have no reason to open again.
    tapGround(portal - Point{0, 200});
    ASSERT_TRUE(arrives());
  }
  game.savePicture("town_portal.png");
}

TEST_F(WalkTest, BeneathWhateverCoversTheCityHeRestsAndThenGoesOnHisWay) {
  constexpr unsigned kModuleWithoutGuide = 14;
  enterOpenCity();
  const Point pad = city().getLayer<HudLayer>(LAYER_ID_HUD)->baseCentre() - view().visibleOrigin();
  const struct {
    const char* name;
    std::function<void()> open, close;
  } covers[] = {
      {"a panel", [] { the<SetSysControl>().getSetPanel().open(); },
       [this] { game.tap("CSetPanel/close_btn"); }},
      {"a wait", [] { BasePanel::showLoading(); }, [] { BasePanel::closeLoading(); }},
      {"a story", [] { the<PlotControl>().showDialog(); }, [this] { hearStory(); }},
      {"a new module",
       [] { the<CityControl>().getCityScreenView().moduleOpen(kModuleWithoutGuide); },
       [this] { game.tap("bg_mask"); }},
  };
  // The story is chosen beforehand because showDialog() takes none. The other covers do not use
  // it.
  the<PlotControl>().setStoryID(1);
  for (const auto& cover : covers) {
    // Opens the cover over a hero who is walking, gives him 0.3 to come to rest, and then allows
    // no movement at all until the cover is closed.
    const auto restsNow = [&] {
      cover.open();
      game.run(0.3);
      const Point place = hero().position();
      game.run(3);
      EXPECT_EQ(hero().position(), place) << "beneath " << cover.name;
      cover.close();
    };
    // First he walks by the pad, and the finger stays down beneath the cover. It is lifted only
    // afterwards, and the pause that follows gives the second half a steady place to measure from.
    game.hold(1, pad + Point{-30, 0});
    game.run(0.5);
    restsNow();
    game.lift(1);
    game.run(2);

    const Point goal = hero().position() + Point{300, 0};
    tapGround(goal);
    game.run(0.5);
    // The second time he is on a path. It must survive the cover: without another tap he has to
    // end within 5 of the goal, 300 to the right of where he began.
    restsNow();
    game.run(4);
    EXPECT_NEAR(hero().position().x, goal.x, 5) << "after " << cover.name;
  }
}

TEST_F(WalkTest, NoWayFromOneToAnotherLeadsThroughThePortal) {
  enterGame(atTask(2, vmsg::TASK_IN_PROGRESS));
  for (const auto& [area, people] : kPeople) {
    SceneManager::sharedSceneManager().enterScene(area);
    waitForScene(area);
    settle();
    // Each walk begins where the last one ended, so the order of the list decides which ways are
    // tried: in the harbour from 1 to 2, 2 to 3, 3 to 4 and 4 to 7.
    for (const uint32_t person : people) {
      the<CityControl>().moveToNPC(person);
      ASSERT_TRUE(arrives());
      EXPECT_LE(hero().position().distance(placeOf(person)), Townsfolk::kReach) << person;
      EXPECT_FALSE(the<WarMapControl>().getWarMapPanel().isOpen()) << person;
      game.savePicture("town_visit_" + std::to_string(person) + ".png");
    }
  }
}

TEST_F(WalkTest, TheNextAreaIsClosedUntilItsTaskIsTaken) {
  enterGame(atTask(kNorthwards, vmsg::TASK_RECEIVABLE));
  // The captain lives in the other area, so this walk has to cross the border. While the task can
  // only be received he comes to a stop on this side, and the extra time proves that no change of
  // scene follows.
  the<CityControl>().moveToNPC(kCaptain);
  ASSERT_TRUE(arrives());
  game.run(2);
  EXPECT_EQ(city().getSceneID(), kHarbour);

  // Nothing sends him a second time. The change of the role alone must open the border and let him
  // finish the old walk, up to the story with the captain.
  changeRole(atTask(kNorthwards, vmsg::TASK_COMMITTABLE));
  waitForScene(kPeak);
  EXPECT_TRUE(game.waitFor([] { return the<PlotControl>().isShowing(); }, 10)) << "he walks on";
  EXPECT_EQ(storedRole().player().sceneid(), kPeak);
}

TEST_F(WalkTest, TheLeftEndLeadsBackAndTheLastEndNowhere) {
  enterGame(in(kPeak));
  // Held long enough to run against the right end, which has no area behind it.
  game.press("D");
  game.run(8);
  game.release("D");
  EXPECT_EQ(city().getSceneID(), kPeak);
  tapGround(placeOf(kCaptain) + Point{0, 60});
  ASSERT_TRUE(arrives());
  EXPECT_LE(hero().position().distance(placeOf(kCaptain)), Townsfolk::kReach);

  // The key stays down until the harbour is there, and is let go only in the new scene.
  game.press("A");
  waitForScene(kHarbour);
  game.release("A");
  settle();
  EXPECT_EQ(storedRole().player().sceneid(), kHarbour);
}

TEST_F(WalkTest, WhatIsPressedAsHeLeavesOpensNothing) {
  enterOpenCity();
  game.hold(1, "coin_add_btn");
  SceneManager::sharedSceneManager().enterScene(kPeak);
  // The finger went down on a button of the old scene and comes up in the new one. That must not
  // count as a tap on the button.
  game.lift(1);
  EXPECT_FALSE(UIBoxLayer::isAnyPanelOpen());
}

TEST_F(WalkTest, PeopleTalkToThemselvesAndSomethingPassesOverhead) {
  enterGame();
  const Node& map = *city().getLayer(LAYER_ID_GAME);
  const auto bubble = [&] { return game.find("txt"); };
  ASSERT_TRUE(game.waitFor([&] { return bubble() && !game.textOf("txt").empty(); }, 300));
  // Holds the first bubble beyond its time on the stage, since it is asked below whether it has
  // left. The lookup by name could by then find another bubble or none.
  const Keep first(bubble());
  game.run(2.6);
  // Brings him 200 to the left of the bubble, so that the view shows it in the picture.
  hero().SetEnityPosition(
      {city().getSceneForeground()->toLocal(bubble()->toWorld({})).x - 200, 60});
  game.step(2);
  game.savePicture("town_bubble.png");
  game.run(6);
  EXPECT_FALSE(static_cast<Node*>(first.object())->onStage());

  // At rest the map lies exactly at the visible origin. Whatever passes overhead shifts it for a
  // moment, and afterwards it must be back within 0.01.
  const Point still = view().visibleOrigin();
  EXPECT_TRUE(game.waitFor([&] { return map.position() != still; }, 200));
  game.run(0.3);
  game.savePicture("town_sky.png");
  game.run(3);
  EXPECT_NEAR(map.position().distance(still), 0, 0.01);
}

TEST_F(WalkTest, ASceneWithABrokenMapLeavesThePlayerInTheCityWithAWord) {
  enterGame();
  const kit::TemporaryFolder update;
  update.put("map/mapres/peak.bin", "broken");
  // The folder in front wins over the game's own files, so the next area reads the broken map.
  files().addSearchPathInFront(update.path());
  SceneManager::sharedSceneManager().enterScene(kPeak);
  ASSERT_TRUE(game.waitFor([&] { return game.dump().find("is blocked") != std::string::npos; }, 5));
  EXPECT_EQ(city().getSceneID(), kHarbour);
  const Point start = hero().position();
  // The failed change must not leave him frozen either, so he has to walk on in the old scene.
  game.press("D");
  game.run(0.5);
  EXPECT_GT(hero().position().x, start.x);
}

TEST_F(WalkTest, TheOutskirtsHaveADoorToTheEndlessModeAndAWayBack) {
  enterGame(in(kPeak));
  the<EntryControl>().enter(ENTRY_OUTSKIRTS);
  waitForScene(EntryScene::kSceneID);
  EXPECT_TRUE(game.has("infinit_entry_btn"));
  game.tap("back_btn");
  waitForScene(kPeak);
}

// Runs the same walk through the areas on each of the screen sizes listed at the end of the file.
class ScreensTest : public TownTest, public testing::WithParamInterface<Size> {
protected:
  ScreensTest() : TownTest(GetParam()) {}
  // From where he stands, and always back to there.
  void tapWhoeverIsSeen() {
    const Point start = hero().position();
    for (const uint32_t person : kPeople.at(city().getSceneID())) {
      const Point place = city().getTownsfolk().positionOf(person).value() + Point{0, 60};
      const Point seen = city().getSceneForeground()->toWorld(place);
      // Who is beyond the edge of this screen cannot be tapped, so narrow screens try fewer
      // people.
      if (!view().visibleRect().contains(seen)) continue;
      game.tap(seen - view().visibleOrigin());
      game.step(2);
      game.waitFor([] { return !the<CityControl>().isHeroMoving(); }, 20);
      // The place lies 60 above the person's feet, from which the reach is measured, so the limit
      // grows by the same 60.
      EXPECT_LE(hero().position().distance(place), Townsfolk::kReach + 60) << person;
      // Every tap starts from the same view; otherwise the walk to one person would decide who is
      // seen next.
      hero().SetEnityPosition(start);
      game.step(2);
    }
  }
  void save(const std::string& name) {
    game.savePicture(name + "_" + std::to_string(static_cast<int>(GetParam().width)) + ".png");
  }
};

TEST_P(ScreensTest, ThePicturesReachEveryEdgeFromEndToEnd) {
  enterGame(atTask(2, vmsg::TASK_IN_PROGRESS));  // nobody has a story to tell
  const Rect screen = view().visibleRect();
  // Only the sides are compared, with 0.01 to spare for rounding. The height is checked separately
  // for the outskirts.
  const auto spans = [&](const Rect& box) {
    return box.x <= screen.x + 0.01f && box.right() >= screen.right() - 0.01f;
  };
  for (const unsigned area : {kHarbour, kPeak}) {
    SceneManager::sharedSceneManager().enterScene(area);
    waitForScene(area);
    settle();
    save("town_" + std::to_string(area));
    tapWhoeverIsSeen();
    // Near both ends of the area the view is pushed to its limits, where a layer that is too short
    // would show a gap.
    for (const float x : {200.f, city().getViewBounds().right() - 70}) {
      hero().SetEnityPosition({x, 100});
      game.step(2);
      for (const Node* const layer : city().getLayer(LAYER_ID_GAME)->children())
        EXPECT_TRUE(spans(layer->worldRect())) << area << " at " << x;
      save("town_" + std::string(x > 200 ? "end_" : "begin_") + std::to_string(area));
      tapWhoeverIsSeen();
    }
  }
  SceneManager::sharedSceneManager().enterScene(EntryScene::kSceneID);
  waitForScene(EntryScene::kSceneID);
  save("town_outskirts");
  const Rect picture = game.find("bg_img")->worldRect();
  EXPECT_TRUE(spans(picture) && picture.height >= screen.height - 0.01f);
}

INSTANTIATE_TEST_SUITE_P(Town, ScreensTest,
                         testing::Values(Size{1280, 720}, Size{2400, 1080}, Size{1024, 768}),
                         [](const auto& screen) {
                           // The width names the test and the pictures, so two sizes of equal
                           // width would clash.
                           return std::to_string(static_cast<int>(screen.param.width));
                         });

}  // namespace
