// One round of every mode. A new mode is a row of kModes.
#include "Classes/game/login/UserObj.h"
#include "engine/base/Log.h"
#include "engine/ui/Controls.h"
#include "server/Clock.h"
#include "server/roles/Awards.h"
#include "tests/road/Explorer.h"

using namespace vmsg;
using server::Role;

// playUntilPaid() opens the entry and taps the way; playToResult() then waits for the scene type
// and plays until the result's widget is there. The sweep has no fight, so its scene is the city
// itself.
struct Mode {
  const char* name;
  EntryID entry;
  std::vector<std::string> way;
  unsigned sceneType;
  const char* result;
  uint64_t (*prize)(const Role&);  // what must have grown; null for mere practice
  bool isEndless = false;          // he fights until he falls
  int hour = 0;                    // from which on it is open today
};

namespace {

constexpr int64_t kLongestRound = 1000;  // seconds; the world boss gets away after 900
constexpr int64_t kLongestRun = 150;     // then he lowers his gun
constexpr uint32_t kWeaponFood = 202;

uint64_t coins(const Role& role) { return role.player().coin(); }
uint64_t mails(const Role& role) { return role.last_mail(); }
uint64_t arenaCoins(const Role& role) { return role.arena_coins(); }
uint64_t weaponFood(const Role& role) { return server::held(role, vmsg::THING_ITEM, kWeaponFood); }
uint64_t refitItems(const Role& role) {
  uint64_t sum = 0;
  for (const CSDotaItem& item : role.parts().items()) sum += item.dotaitemcnt();
  return sum;
}
// The level fills the upper 32 bits, so a new level counts as growth even when exp starts again
// lower: level 6 with 10 exp is more than level 5 with 900.
uint64_t experience(const Role& role) {
  return (uint64_t{role.player().level()} << 32) + role.player().exp();
}

// clang-format off
const Mode kModes[] = {
    {"elite stage", ENTRY_ELITE_STAGES, {"elite_war_cell_0", "enter_btn"},
     SCENE_STAGE, "CResultPanel", refitItems},
    {"sweep", ENTRY_ELITE_STAGES,
     {"normal_tab_btn", "war_map_cell_0", "CLevelEnterPanel/sweep_btn"},
     SCENE_CITY, "CSweepInfoPanel/close_btn", experience},
    {"endless run", ENTRY_OUTSKIRTS,
     {"infinit_entry_btn", "CFightEndlessRankPanel/enter_btn", "CStrengthenPanel/enter_btn"},
     SCENE_ENDLESS, "sure_btn", coins, true},
    {"tower", ENTRY_TOWER, {"normal_btn", "enter_btn"},
     SCENE_TOWER, "CNihilityResultPanel", coins, true},
    {"arena", ENTRY_ARENA, {"match_btn", "hand_challenge_btn"},
     SCENE_ARENA, "CArenaResultPanel", arenaCoins},
    {"coin dungeon", ENTRY_DAILY_DUNGEONS, {"dungeon_1", "btn_fight"},
     SCENE_STAGE, "CResultPanel", coins},
    {"gear dungeon", ENTRY_DAILY_DUNGEONS, {"dungeon_2", "btn_fight"},
     SCENE_STAGE, "CResultPanel", weaponFood},
    {"school dungeon", ENTRY_DAILY_DUNGEONS, {"dungeon_3", "btn_fight"},
     SCENE_STAGE, "CResultPanel", experience},
    {"defence", ENTRY_DAILY_ACTS, {"activity_1/dummy_btn"},
     SCENE_GUARD, "CommonDialog", coins, false, 16},
    {"world boss", ENTRY_DAILY_ACTS, {"activity_3/dummy_btn"},
     SCENE_BOSS_WAR, "CBossWarOverPanel/win_img", mails, false, 19},
    {"guild's thieves", ENTRY_GUILD, {"daily_act_btn", "no_btn"},
     SCENE_GUILD_THIEF, "CommonDialog", nullptr},
    {"guild's clean-up", ENTRY_GUILD, {"daily_act_btn", "yes_btn"},
     SCENE_GUILD_BALK, "CommonDialog", nullptr},
};
// clang-format on

void expectPaid(const Mode& mode, const Role& before, const Role& after) {
  SCOPED_TRACE(mode.name);
  // This holds for mere practice too: what the screen counts must be what the server has stored. A
  // failure is noted under the mode's name, and the next modes are still played.
  EXPECT_EQ(the<UserObj>().info.coin, coins(after));
  if (mode.prize) EXPECT_GT(mode.prize(after), mode.prize(before));
}

}  // namespace

// He joins a guild first, because the last two rows are reached through the guild's entry. All
// modes share one role, so each takes its own measure of what he had before.
void Explorer::playEveryMode() {
  joinGuild();
  sleepUntilSunday();
  for (const Mode& mode : kModes) playUntilPaid(mode);
}

void Explorer::joinGuild() {
  openEntry(ENTRY_GUILD);
  pause();
  // The rows are searched by the name they show, since their order is not relied on. Without a row
  // of that name nothing is tapped, and he goes home as he came.
  for (const auto& row : dynamic_cast<eng::ui::ListView&>(*game.find("guild_list")).items()) {
    if (row->get<eng::ui::Label>("guild_name_txt").text() != "Open Arms") continue;
    game.tap(row->get<eng::ui::Button>("join_btn"));
    break;
  }
  goHome();
}

// Then all dungeons are open.
void Explorer::sleepUntilSunday() {
  // At least one night passes. Called on a Sunday, it goes on to the next one, so a try after a
  // defeat has a new day's fights.
  do sleep();
  while (server::weekdayOf(server::today()) != 0);
}

void Explorer::playUntilPaid(const Mode& mode) {
  // Counted from 0 up to and including kMostDefeats, which is 5, so he has six tries. He grows
  // after each defeat, and after the sixth he gives up.
  for (int defeats = 0; defeats <= kMostDefeats; ++defeats) {
    // An hour of 16 gives a moment 16 * 60 * 60 = 57600 seconds after midnight; the default of 0
    // gives midnight itself.
    const int64_t opening = server::midnightOf(server::today()) + mode.hour * 60 * 60;
    advance(server::secondsUntil(opening));
    // Read anew for each try, so what grow() has spent since the last one does not count against
    // the prize.
    const Role before = storedRole();
    openEntry(mode.entry);
    tapThrough(mode.way);
    const bool isThrough = playToResult(mode);
    goHome();
    // The stored role is read again only after he is home.
    if (isThrough) return expectPaid(mode, before, storedRole());
    grow();
    sleepUntilSunday();
  }
  giveUp(std::string("he never wins: ") + mode.name);
}

// False when he is beaten for nothing.
bool Explorer::playToResult(const Mode& mode) {
  // The scene's type alone is not enough: while something is still loading, neither the result nor
  // the tip can be trusted to be on the screen.
  const auto isThere = [&] {
    return !isWaiting() && BaseScene::running()->getSceneType() == mode.sceneType;
  };
  if (!game.waitFor(isThere)) giveUp(std::string("he does not get in: ") + mode.name);

  const int64_t start = server::now();
  for (; !game.has(mode.result); game.run(0.5)) {
    // The signs of defeat are looked for before any time limit, so a lost fight leads to another
    // try and not to the end of the test.
    if (game.has("CFailPanel") || game.has("CBossWarOverPanel/fail_img")) return false;
    const int64_t seconds = server::now() - start;
    if (seconds > kLongestRound) giveUp(std::string("there is no end: ") + mode.name);
    // In an endless mode he fights for the first 150 seconds; after that he only declines the
    // offer and waits to fall. A fight() begun just before the limit still runs its course, so the
    // round can last longer. In the other modes the tip is tapped away first, and he fights only
    // when there is none.
    if (mode.isEndless && seconds > kLongestRun)
      tapAny({"cancel_btn"});  // the offer to stand up again
    else if (!tapAny({"tip_img"}))
      fight(kLongestRun);
  }
  eng::log("[road]%s ends after %d s", mode.name, static_cast<int>(server::now() - start));
  return true;
}
