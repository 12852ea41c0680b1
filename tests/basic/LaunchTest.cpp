// From the start of the program to the first scene, and the beat of the main loop.
#include <gmock/gmock.h>

#include <fstream>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/scene/BaseScene.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/basic/tool/GlobalTime.h"
#include "Classes/basic/tool/TimeEx.h"
#include "engine/app/Clock.h"
#include "engine/app/Director.h"
#include "engine/app/View.h"
#include "engine/files/Files.h"
#include "tests/kit/Stage.h"

using testing::Contains;
using testing::Each;
using testing::EndsWith;
using testing::HasSubstr;
using testing::Not;

namespace {

// The built resources with one file replaced.
class ChangedResources : public kit::TemporaryFolder {
public:
  // The copy has no options, so it takes the files that lie directly in xlscfg and goes no deeper.
  // The file argument is a path from the root of the resources, such as xlscfg/SceneCfg.cfg, and
  // its old content is removed before the new one is put there.
  ChangedResources(const char* file, std::string_view content) {
    std::filesystem::copy(kit::builtResources() / "xlscfg", path() / "xlscfg");
    std::filesystem::remove(path() / file);
    put(file, content);
  }
};

}  // namespace

TEST(Launch, EndsInTheFirstScene) {
  kit::Game game(kit::makeVondu);
  game.step(3);
  ASSERT_TRUE(BaseScene::running());
  EXPECT_EQ(BaseScene::running()->getSceneID(), 1u);
  EXPECT_THAT(game.log(), Contains(HasSubstr("LogFormat=155 LogFilter=47")));

  std::vector<std::string> sounds = soundsOf(game, "preload");
  EXPECT_FALSE(sounds.empty());
  EXPECT_THAT(sounds, Not(Contains("sound/null")));
  // Sorting brings equal names side by side, so a search for equal neighbours that reaches the end
  // proves that no sound is preloaded twice.
  std::sort(sounds.begin(), sounds.end());
  EXPECT_EQ(std::adjacent_find(sounds.begin(), sounds.end()), sounds.end());
}

TEST(Launch, ShowsTheWholeDesignOnEveryScreen) {
  // The smaller of the two scales against 1280 x 720 wins, and the other direction gets more room.
  // For 2400 x 1080 the scales are 1.875 and 1.5, so 1.5 is taken and 1600 x 720 is visible. For
  // 800 x 600 they are 0.625 and 0.83, which gives 1280 x 960.
  const struct {
    eng::Size frame, visible;
  } screens[] = {
      {{1920, 1080}, {1280, 720}}, {{2400, 1080}, {1600, 720}}, {{800, 600}, {1280, 960}}};
  for (const auto& screen : screens) {
    kit::Game game(kit::makeVondu, screen.frame);
    EXPECT_NEAR(eng::view().visibleSize().width, screen.visible.width, 0.01);
    EXPECT_NEAR(eng::view().visibleSize().height, screen.visible.height, 0.01);
  }
}

TEST(Launch, ABrokenTableEndsItWithTheReasonInTheLog) {
  for (const char* content : {"no table", ""}) {  // broken, and without the first scene
    // Declared before the game, so that the folder is deleted only after the game that reads from
    // it is gone.
    const ChangedResources resources("xlscfg/SceneCfg.cfg", content);
    kit::Game game(kit::makeVondu, {1280, 720}, resources.path());
    game.step(3);
    EXPECT_TRUE(eng::director().hasEnded());
    EXPECT_FALSE(eng::director().runningScene());
    EXPECT_THAT(game.log(), Contains(HasSubstr("Assert failed: fail to init config!")));
  }
}

TEST(Launch, DownloadsComeFirstOnlyWhileTheyAreNewer) {
  for (const bool isNewer : {true, false}) {
    // The version file is written inside the factory, before the application is made. The stream
    // is a temporary that closes at the end of its statement, so the file is complete when
    // makeVondu runs.
    kit::Game game([&] {
      std::ofstream(eng::files().writablePath() + "local_version.json")
          << (isNewer ? R"({"ver":1000000})" : R"({"ver":0})");
      return kit::makeVondu();
    });
    const auto paths = eng::files().searchPaths();
    EXPECT_EQ(!paths.empty() && paths[0].ends_with("/data/Resources/"), isNewer);
  }
}

TEST(MainLoop, NoticesTheServersNewDayOnceAndBearsAClockThatIsSetBack) {
  for (const int ahead : {0, 600}) {  // of the server
    SCOPED_TRACE(ahead);
    kit::Game game(kit::makeVondu);
    const auto newDays = [&] {
      return std::ranges::count_if(
          game.log(), [](const std::string& line) { return line.ends_with("it's a new day!"); });
    };
    // The moment of the server's midnight as this device's clock shows it. With a clock 600
    // seconds ahead, the server's day changes when the device reads ten minutes past midnight.
    const int64_t midnight = TimeEx::getTodayZeroTime(TimeEx::getTimeVal()) + 86400 + ahead;
    eng::clock().set(midnight - 5);
    game.run(1);
    // The server's time is the device's time less the lead. It is told four seconds before
    // midnight, so the two seconds that follow stay in the old day and the next five cross into
    // the new one.
    the<Global>().setSvrTime(static_cast<unsigned>(GlobalTime::m_iNowTime - ahead));
    game.forget();
    game.run(2);
    EXPECT_EQ(newDays(), 0);
    game.run(5);
    EXPECT_EQ(newDays(), 1);
    // A hundred hours are four days and four hours, so the clock lands at 20:00 of an earlier
    // server day. Ten seconds from there cross no midnight, and the count has to stay at one.
    eng::clock().set(midnight - 100 * 3600);  // between two midnights
    game.run(10);
    EXPECT_EQ(newDays(), 1);
  }
}

TEST(MainLoop, RestsInTheBackground) {
  kit::Game game(kit::makeVondu);
  game.run(1);
  game.stepper().toBackground();
  // The main loop refreshes this value, so it stands still for as long as the loop rests, although
  // five seconds are run.
  const int64_t sampled = GlobalTime::m_iNowTime;
  game.run(5);
  EXPECT_EQ(GlobalTime::m_iNowTime, sampled);
  game.stepper().toForeground();
  game.run(2);
  EXPECT_GT(GlobalTime::m_iNowTime, sampled);
}
