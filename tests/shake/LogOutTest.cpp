// Players leave, by the settings or because the platform says so, from every kind of scene. Whoever
// comes next finds the game as if nobody had played before.
#include <filesystem>
#include <regex>

#include "Classes/basic/net/QNetMgr.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/game/city/AutoPopControl.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/login/LoginScene.h"
#include "Classes/game/login/UserObj.h"
#include "engine/app/Director.h"
#include "engine/app/Dump.h"
#include "tests/player/PanelEntries.h"
#include "tests/player/Requests.h"
#include "tests/shake/Keeper.h"

namespace {

using server::Role;

class LogOutTest : public KeeperTest {
protected:
  void logOutByPlatform() {
    m_ida = addVeteran("Ida");
    logOutFor("Ida");
    game.run(0.1);
    waitForScene(LoginScene::kSceneID);
    EXPECT_EQ(the<UserObj>().info.uin, 0u);
    EXPECT_FALSE(the<QNetMgr>().IsConnect());
    EXPECT_FALSE(the<GuideControl>().isGuideDuring());
    EXPECT_EQ(eng::director().timeScale(), 1);
  }

  void letIdaPlay() {
    takeHome();
    EXPECT_EQ(the<UserObj>().info.uin, m_ida);
  }

private:
  uint32_t m_ida = 0;
};

// --- From everywhere

class LogOutInPlace : public LogOutTest, public testing::WithParamInterface<Place> {};

TEST_P(LogOutInPlace, IsFollowedByAnother) {
  goTo(GetParam(), giveEverything);
  if (game.has("pause_btn")) game.tap("pause_btn");
  logOutByPlatform();
  letIdaPlay();
}

INSTANTIATE_TEST_SUITE_P(, LogOutInPlace, testing::ValuesIn(PlacesTest::places()),
                         testing::PrintToStringParamName());

class LogOutOnTheWay : public LogOutInPlace {};

TEST_P(LogOutOnTheWay, IsFollowedByAnother) {
  prepareFor(GetParam(), giveEverything);
  setOutFor(GetParam());
  if (GetParam().sceneType == vmsg::SCENE_LOGIN) tapWhenInReach("enter_btn");
  ASSERT_TRUE(game.waitFor([] { return SceneManager::sharedSceneManager().isLoading(); }, 10));
  logOutByPlatform();
  letIdaPlay();
}

INSTANTIATE_TEST_SUITE_P(, LogOutOnTheWay,
                         testing::Values(PlacesTest::placeCalled("RoleChoice"),
                                         PlacesTest::placeCalled("Stage"),
                                         PlacesTest::placeCalled("Defence")),
                         testing::PrintToStringParamName());

TEST_F(LogOutTest, InTheFirstLessonTheFingersMayStillBeDown) {
  makeRole();
  passFirstLesson(With::KEYS, "up_and_shoot");
  game.press("Space");
  logOutByPlatform();
  letIdaPlay();
}

// From a scene that cannot be entered players come home to the city that they were in last.
TEST_F(LogOutTest, NobodyComesHomeToTheFormerOnesCity) {
  constexpr uint32_t kPeak = 1002;
  for (const char* const fault :
       {"map/mapres", "MapBinReader", "analyseMapInfo failed", "cannot be entered"})
    expectComplaint(fault);
  enterOpenCity([](Role& role) { role.mutable_player()->set_sceneid(kPeak); });
  std::filesystem::remove(resources() / "map");
  logOutByPlatform();
  const auto isTurnedBack = [this] {
    if (!BasePanel::getIsInLoading()) tapAny({"yes_btn", "ok_btn", "enter_btn", "login_btn"});
    return std::ranges::any_of(game.log(), [](const std::string& line) {
      return line.find("scene 1001 cannot be entered") != line.npos;
    });
  };
  ASSERT_TRUE(game.waitFor(isTurnedBack, 30));
  game.run(1);
  EXPECT_THAT(game.log(), testing::Not(testing::Contains(testing::HasSubstr("scene 1002 cannot"))));
}

// --- Behind every entry

class NextAccountTest : public LogOutTest {
protected:
  // What each screen shows before any answer can be there, and then with it.
  std::map<unsigned, std::string> lookAround() {
    the<AutoPopControl>().clear();  // the day's offers come when they like
    closePanels();
    std::map<unsigned, std::string> looks;
    for (const unsigned entry : panelEntries({ENTRY_SECRET_CHAT})) {
      the<EntryControl>().enter(entry);
      game.step();
      looks[entry] = view();
      settle();
      looks[entry] += view();
      BaseScene::running()->cleanUI();
      game.run(0.5);
    }
    return looks;
  }

private:
  static std::string view() {
    static const std::regex kTimesAndSizes(R"(\d+(:\d\d)+| at \S+ size \S+)");
    return std::regex_replace(eng::dumpTree(*UIBoxLayer::running()), kTimesAndSizes, "");
  }
};

TEST_F(NextAccountTest, EachScreenShowsWhatItWouldShowWithoutTheFormerOne) {
  const uint32_t ida = addVeteran("Ida"), max = addVeteran("Max", makeVeteran);
  server::Player& ann = otherPlayer("Ann");  // who stands in the rankings from the beginning
  enterGameAs(ida);
  lookAround();  // some goods are drawn when they are first looked at
  logOut(ida);
  const Role idasRole = storedRole(ida);
  logIn();
  const auto before = lookAround();

  logOut(max);
  logIn();
  accepted(ann, asks::whisper(max, "A secret"));
  lookAround();

  logOut(ida);
  world().store().save(ida, idasRole);
  logIn();
  for (const auto& [entry, look] : lookAround()) EXPECT_EQ(look, before.at(entry)) << entry;
}

}  // namespace
