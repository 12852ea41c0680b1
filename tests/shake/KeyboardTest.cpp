// A player who keeps his hands on the keyboard: Enter takes the one way on, from the title to a
// fight's result, and Escape leaves the result as well. Neither ever costs gold.
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/login/UserObj.h"
#include "engine/ui/Pointer.h"
#include "tests/player/PanelEntries.h"
#include "tests/shake/Places.h"
#include "tests/shake/Shaking.h"

namespace {

using Buttons = std::vector<const char*>;

// Chooses what end() does to close the fight: kill the monsters, kill the hero, or let time pass
// until the fight is over by itself.
enum class Ending { VICTORY, FALL, TIME_UP };

struct Walk {
  const char* place;
  // Steps with a lower index are tapped, the others go by key. With 1, place.taps[0] is tapped and
  // the key takes over from place.taps[1]; with 0 the key does all of them.
  size_t taps;  // of its way, until only one way leads on
  const char* resume;
  Ending ending;
  Buttons result;

  // googletest finds this by argument lookup, and nameOf() builds the test's name from it, so the
  // text must stay letters and digits. TIME_UP prints "Lost" too: a second row for Defence with
  // FALL would get the same name as the first.
  friend void PrintTo(const Walk& walk, std::ostream* out) {
    *out << walk.place << (walk.ending == Ending::VICTORY ? "Won" : "Lost");
  }
};

const Walk kWalks[] = {
    {"Stage", 1, "resume_btn", Ending::VICTORY, {"CResultPanel/sure_btn"}},
    {"Stage", 1, "resume_btn", Ending::FALL, {"CFailPanel/exit_btn"}},
    {"Elite", 0, "resume_btn", Ending::VICTORY, {"CResultPanel/sure_btn"}},
    {"Dungeon", 0, "resume_btn", Ending::VICTORY, {"CResultPanel/sure_btn"}},
    {"Endless", 1, "resume_btn", Ending::FALL, {"CFightEndlessResultPanel/sure_btn"}},
    {"Tower", 0, "resume_btn", Ending::FALL, {"CNihilityResultPanel/sure_btn"}},
    {"Arena", 0, "resume_btn", Ending::FALL, {"CArenaResultPanel/sure_btn"}},
    {"WorldBoss", 1, "cancel_btn", Ending::TIME_UP, {"CBossWarOverPanel/quit_btn"}},
    {"Defence", 1, "no_btn", Ending::TIME_UP, {"CommonDialog/yes_btn"}},
};

class KeyboardTest : public PlacesTest {
protected:
  // The key does what a tap on that widget would.
  void hitAt(const char* widget, const std::string& key = "Return") {
    waitForReach(widget);
    // Holding a reference lets the wait below still ask about the widget after its panel has
    // closed and dropped it.
    const eng::Ref<eng::ui::Widget> held = game.find(widget);
    game.hit(key);
    EXPECT_TRUE(game.waitFor([&] { return !eng::ui::isInReach(*held); }, 3))
        << key << " does nothing at " << widget;
  }

  // Only starts the end or gives it time, and reports nothing itself. If the fight goes on, the
  // next hitAt() fails, because the result's button never comes within reach.
  void end(Ending how) {
    if (how == Ending::TIME_UP) {
      // The limit of 15 rounds keeps a fight that never ends from hanging the test.
      for (int minutes = 0; minutes < 15 && !scene().isFightOver(); ++minutes) advance(60);
      return;
    }
    if (how == Ending::FALL) return kill(hero());
    // Kills anew at each poll, so monsters that appear later fall as well.
    const auto isOver = [] {
      for (CEnemy* const monster : monsters()) kill(*monster);
      return scene().isFightOver();
    };
    fightUntil(isOver, 200);
  }
};

class WalkTest : public KeyboardTest,
                 public testing::WithParamInterface<std::tuple<Walk, std::string>> {};

TEST_P(WalkTest, LeadsInAndOut) {
  const auto& [walk, key] = GetParam();
  const Place& place = placeCalled(walk.place);
  prepareFor(place, giveEverything);
  // Read after prepareFor(), so that what giveEverything adds is not taken for a gain of the walk.
  const uint32_t gold = storedRole().gold().gold();
  if (place.entry) openEntry(place.entry);
  for (size_t step = 0; step < place.taps.size(); ++step) {
    if (step < walk.taps)
      tapWhenInReach(place.taps[step]);
    else
      hitAt(place.taps[step]);
  }
  if (place.sceneType == vmsg::SCENE_ARENA) hitAt("CArenaStartPanel");
  arriveAt(place);

  // Escape opens the pause or a question, whichever key the test is about. Whether it is a
  // question is asked before hitAt() waits, so the dialog must be open as soon as this hit
  // returns.
  game.hit("Escape");
  // A question has no one way on.
  hitAt(walk.resume, the<CommonDialog>().isOpen() ? "Escape" : key);
  // Going back must not have given the fight up.
  EXPECT_FALSE(scene().isFightOver());

  end(walk.ending);
  for (const char* const button : walk.result) hitAt(button, key);
  EXPECT_TRUE(game.waitFor([] { return BaseScene::running()->isCity(); }, 20));
  // Not equality, since a won fight may bring gold.
  EXPECT_GE(storedRole().gold().gold(), gold);
}

// Gives names such as "StageWonByReturn"; googletest wants them unique within the suite.
std::string nameOf(const testing::TestParamInfo<WalkTest::ParamType>& test) {
  const auto& [walk, key] = test.param;
  return testing::PrintToString(walk) + "By" + key;
}

INSTANTIATE_TEST_SUITE_P(, WalkTest,
                         testing::Combine(testing::ValuesIn(kWalks),
                                          testing::Values<std::string>("Return", "Escape")),
                         nameOf);

TEST_F(KeyboardTest, EnterLeadsANewPlayerThroughTheFirstStory) {
  goTo(placeCalled("Title"));
  for (const char* const button : {"NoticePanel/ok_btn", "login_btn", "create_btn"}) hitAt(button);
  waitForReach("dialog_layout");
  // Each poll hits Return once more, until the last page has closed the dialog.
  const auto hasHeardAll = [this] {
    game.hit("Return");
    return !game.has("dialog_layout");
  };
  EXPECT_TRUE(game.waitFor(hasHeardAll, 20));
}

// He has gold for everything, but neither stamina nor fights: whatever he starts offers him some.
TEST_F(KeyboardTest, EnterSpendsNoGoldWhateverIsOpen) {
  enterOpenCity([](server::Role& role) {
    makeVeteran(role);
    role.mutable_player()->set_remainmanual(0);
  });
  // Taken once and compared after each hit of every entry, so a small loss anywhere shows, unless
  // a gain has covered it.
  const server::Role before = storedRole();
  const auto hitOften = [&](unsigned entry, const char* widget) {
    SCOPED_TRACE("entry " + std::to_string(entry));
    the<EntryControl>().enter(entry);
    if (widget) tapWhenInReach(widget);
    // The first hit may merely open an offer, and a later one would accept it. Running and
    // settling in between lets each hit meet the screen that the last one led to.
    for (int hits = 0; hits < 4; ++hits) {
      game.run(1);
      settle();
      game.hit("Return");
    }
    const server::Role after = storedRole();
    EXPECT_GE(after.gold().gold(), before.gold().gold());
    EXPECT_GE(after.weapons().weapons_size(), before.weapons().weapons_size());
    BaseScene::running()->cleanUI();
    // A hit may have started a fight after all. Then the way back to the city has to be finished
    // before the next entry can be opened.
    if (BaseScene::running()->isCity()) return;
    the<CityControl>().returnToCity();  // the arena asks for no stamina
    waitForScene(the<UserObj>().info.sceneID);
  };
  for (const char* const stage : {"war_map_cell_0", "war_map_cell_1"})
    hitOften(ENTRY_WAR_MAP, stage);
  hitOften(ENTRY_ELITE_STAGES, "elite_war_cell_0");
  for (const unsigned entry : panelEntries()) hitOften(entry, nullptr);
}

}  // namespace
