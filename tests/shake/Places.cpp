/*
 * Brings a test to any place of the game by the way a player would take. Each entry of a table
 * names a start, a city entry and the taps from there; goTo() runs the start, sets out, and waits
 * until the scene has loaded. The starts share m_change, the test's wishes for the role, which
 * prepareFor() must store before it calls one. Some of them build on others, down to a whole trip
 * through the tower.
 */
#include "tests/shake/Places.h"

#include <algorithm>

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/game/city/AutoPopControl.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/game/tutorial/Lesson.h"
#include "Classes/platform/local/LocalChannel.h"
#include "engine/app/Director.h"
#include "engine/ui/Controls.h"
#include "server/roles/NewRole.h"
#include "server/roles/Progress.h"

using namespace vmsg;
using server::Role;

namespace {

constexpr double kPatience = 30;  // seconds of the game
constexpr uint32_t kStagesOfAChapter = 15;

// False also while no scene runs yet.
bool isIn(SCENE_TYPE type) {
  const BaseScene* const scene = BaseScene::running();
  return scene && scene->getSceneType() == static_cast<unsigned>(type);
}

}  // namespace

// Whatever is not listed here counts as a fight, and arriveAt() then waits for it to begin.
bool Place::isFight() const {
  return sceneType != SCENE_LOGIN && sceneType != SCENE_CITY && sceneType != SCENE_ENTRY;
}

const std::vector<Place>& PlacesTest::places() {
  using Test = PlacesTest;
  // Built once and kept, so the references that placeCalled() hands out stay valid. The start is a
  // member function, called on the running test; an entry of 0 means that the taps begin where the
  // start ends.
  static const std::vector<Place> all = {
      {"Title", SCENE_LOGIN, &Test::atTitle},
      {"ServerChoice", SCENE_LOGIN, &Test::atTitle, 0, {"ok_btn", "svr_list_btn"}},
      {"RoleCreation", SCENE_LOGIN, &Test::atTitle, 0, {"ok_btn", "login_btn"}},
      {"RoleChoice", SCENE_LOGIN, &Test::atTitleWithRole, 0, {"ok_btn", "login_btn"}},
      {"FirstLesson", SCENE_STAGE, &Test::atTitle, 0, {"ok_btn", "login_btn", "create_btn"}},
      {"SecondLesson", SCENE_STAGE, &Test::inFirstLesson},
      {"Story", SCENE_CITY, &Test::asNewcomer},
      {"Guide", SCENE_CITY, &Test::inNewcomersGuide},
      {"NewModule", SCENE_CITY, &Test::withTaskDone},
      {"City", SCENE_CITY, &Test::inCity},
      {"Outskirts", SCENE_ENTRY, &Test::inCity, ENTRY_OUTSKIRTS},
      {"Stage", SCENE_STAGE, &Test::atWarMap, 0, {"war_map_cell_0", "enter_btn"}},
      {"Elite",
       SCENE_STAGE,
       &Test::afterFirstChapter,
       ENTRY_ELITE_STAGES,
       {"elite_war_cell_0", "enter_btn"}},
      {"Dungeon", SCENE_STAGE, &Test::inCity, ENTRY_DAILY_DUNGEONS, {"btn_fight"}},
      {"Endless",
       SCENE_ENDLESS,
       &Test::inCity,
       ENTRY_OUTSKIRTS,
       {"infinit_entry_btn", "enter_btn", "enter_btn"}},
      {"Tower", SCENE_TOWER, &Test::inCity, ENTRY_TOWER, {"normal_btn", "enter_btn"}},
      {"GoldFloor", SCENE_TOWER_GOLD, &Test::atEndOfFloor},
      {"Arena", SCENE_ARENA, &Test::inCity, ENTRY_ARENA, {"match_btn", "hand_challenge_btn"}},
      {"WorldBoss", SCENE_BOSS_WAR, &Test::inCity, ENTRY_DAILY_ACTS, {"activity_3/dummy_btn"}},
      {"Defence", SCENE_GUARD, &Test::inCity, ENTRY_DAILY_ACTS, {"activity_1/dummy_btn"}},
      {"Thieves", SCENE_GUILD_THIEF, &Test::inGuild, ENTRY_GUILD, {"daily_act_btn", "no_btn"}},
      {"CleanUp", SCENE_GUILD_BALK, &Test::inGuild, ENTRY_GUILD, {"daily_act_btn", "yes_btn"}},
  };
  return all;
}

const Place& PlacesTest::placeCalled(std::string_view name) {
  const auto place = std::ranges::find(places(), name, &Place::name);
  if (place == places().end()) throw std::runtime_error("no place is called " + std::string(name));
  return *place;
}

// --- The way

void PlacesTest::goTo(const Place& place, const RoleChange& change) {
  prepareFor(place, change);
  setOutFor(place);
  arriveAt(place);
}

void PlacesTest::prepareFor(const Place& place, const RoleChange& change) {
  // The starts call m_change without asking whether it is empty, and calling an empty function
  // would throw.
  m_change = change ? change : [](Role&) {};
  (this->*place.start)();
}

void PlacesTest::setOutFor(const Place& place) {
  if (place.entry) openEntry(place.entry);
  for (const char* const widget : place.taps) tapWhenInReach(widget);
}

void PlacesTest::arriveAt(const Place& place) {
  // The scene's type alone is not enough, as it may still be loading or waiting for an answer.
  const auto isThere = [&] {
    return isIn(place.sceneType) && !SceneManager::sharedSceneManager().isLoading() &&
           !BasePanel::getIsInLoading();
  };
  if (!game.waitFor(isThere, kPatience))
    throw std::runtime_error(std::string("no way to ") + place.name);
  game.run(1);
  // The first lesson counts as a fight by its type, but is not waited for like one.
  if (!place.isFight() || scene().getSceneID() == lesson::kFirstScene) return;
  if (game.has("CArenaStartPanel")) game.tap("tip_img");  // it explains itself to a newcomer
  waitForFight();
}

// --- Where ways begin

void PlacesTest::atTitle() { showTitle(); }

void PlacesTest::atTitleWithRole() {
  Role role = server::newRole(1, "Max");
  // Changed before it goes into the store, under the same name that the channel then reports as
  // its uid.
  m_change(role);
  world().store().add("Max", "Max", role);
  localChannel().uid = "Max";
  localChannel().loginInfo = R"({"channel":"local","uid":"Max"})";
  showTitle();
}

void PlacesTest::inFirstLesson() {
  makeRole();
  passFirstLesson(With::KEYS);
}

void PlacesTest::asNewcomer() {
  the<AutoPopControl>().clear();
  enterGame(m_change);
  // Must be known before popPanel(), which sets off what greets him.
  the<GuideControl>().setNewcomer(true);
  the<AutoPopControl>().popPanel();
}

void PlacesTest::inNewcomersGuide() {
  asNewcomer();
  hearStory();
}

void PlacesTest::withTaskDone() {
  enterGame([this](Role& role) {
    // The test's change comes first, so that the finished task stands whatever it did.
    m_change(role);
    *role.mutable_task() = server::taskRecord(2, TASK_COMMITTABLE);
  });
  the<TaskControl>().sendCommitTaskRqst();
}

void PlacesTest::inCity() { enterOpenCity(m_change); }

void PlacesTest::atWarMap() {
  inCity();
  the<EntryControl>().enter(ENTRY_WAR_MAP);  // as the portal does
}

void PlacesTest::afterFirstChapter() {
  enterOpenCity([this](Role& role) {
    m_change(role);
    role.mutable_player()->set_newestwarmapid(kStagesOfAChapter);
  });
}

void PlacesTest::inGuild() {
  inCity();
  openEntry(ENTRY_GUILD);
  settle();
  for (const auto& row : dynamic_cast<eng::ui::ListView&>(*game.find("guild_list")).items()) {
    // Found by its name, not by its place in the list.
    if (row->get<eng::ui::Label>("guild_name_txt").text() != "Open Arms") continue;
    game.tap(row->get<eng::ui::Button>("join_btn"));
    // Joining may change the list, so the loop does not go on over it.
    break;
  }
  tapWhenInReach("yes_btn");
  game.run(1);
}

// Whoever comes falls at once, the hero need not walk, and time flies.
void PlacesTest::atEndOfFloor() {
  // Passes a copy, as prepareFor() assigns to m_change while it still reads its argument.
  goTo(placeCalled("Tower"), RoleChange(m_change));
  const auto race = [] {
    // Loading means that the floor is done and the next scene is coming. It is asked first, before
    // the monsters and the hero are touched.
    if (SceneManager::sharedSceneManager().isLoading()) return true;
    for (CEnemy* const monster : monsters()) monster->Die();
    // Once the game steers the hero, he is put at the right edge of the view at his own height.
    if (scene().control().isTakenOver())
      hero().SetEnityPosition({scene().getViewBounds().right(), hero().position().y});
    return false;
  };
  eng::director().setTimeScale(20);
  game.waitFor(race, kPatience);
  // Back to normal, or all later waiting would run twenty times as fast.
  eng::director().setTimeScale(1);
}
