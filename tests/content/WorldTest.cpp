// What no single table can tell: whether the world can be played.
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>

#include "Classes/CVLib/CVFormat.h"
#include "Classes/CfgDescCpp/ArenaMapLibCfg.pb.h"
#include "Classes/CfgDescCpp/AttrStrengthenCfg.pb.h"
#include "Classes/CfgDescCpp/EliteWarMapCfg.pb.h"
#include "Classes/CfgDescCpp/EquipExpItemCfg.pb.h"
#include "Classes/CfgDescCpp/GlobalCfg.pb.h"
#include "Classes/CfgDescCpp/ItemCfg.pb.h"
#include "Classes/CfgDescCpp/MapCfg.pb.h"
#include "Classes/CfgDescCpp/MilestoneCfg.pb.h"
#include "Classes/CfgDescCpp/MonsterCfg.pb.h"
#include "Classes/CfgDescCpp/OSDCfg.pb.h"
#include "Classes/CfgDescCpp/PlayerEnforceCfg.pb.h"
#include "Classes/CfgDescCpp/TaskCfg.pb.h"
#include "Classes/CfgDescCpp/WarMapCfg.pb.h"
#include "Classes/CfgDescCpp/WeaponCfg.pb.h"
#include "Classes/CfgDescCpp/WeaponExpItemCfg.pb.h"
#include "Classes/CfgDescCpp/WeaponStarStepCfg.pb.h"
#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/CfgMaster/GuideCfgMaster.h"
#include "Classes/CfgMaster/GuideStepCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/ProtoDescCpp/MapBin.pb.h"
#include "Classes/rules/Activities.h"
#include "Classes/rules/Genes.h"
#include "Classes/rules/Limits.h"
#include "Classes/rules/Lottery.h"
#include "Classes/rules/Stages.h"
#include "Classes/rules/Tasks.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace {

using namespace com::cfg::vo;
using testing::HasSubstr;

template <class Message>
Message read(const std::string& name) {
  Message message;
  std::ifstream file(VONDU_RESOURCES "/" + name, std::ios::binary);
  // A failure is recorded but does not stop the caller, which goes on with whatever was read,
  // perhaps an empty message.
  EXPECT_TRUE(message.ParseFromIstream(&file)) << name;
  return message;
}

CMapBin readLevelMap(const std::string& name) {
  return read<CMapBin>("map/mapres/" + name + ".bin");
}

// Monsters that have to fall before the section is cleared; the ones that return do not count.
uint32_t toDefeat(const CMapBin& map, uint32_t section) {
  // Sections count from 1, and an entry counts as often as its monster appears: entries with num 3
  // and 1 in a section make 4.
  uint32_t count = 0;
  for (const CMapMonster& monster : map.monsterlist()) {
    if (monster.stage() == section && monster.type() != MONSTER_APPEAR_ONE_BY_ONE)
      count += monster.num();
  }
  return count;
}

// A monster placed several times is listed once, so the result can be compared with other sets of
// ids.
std::set<uint32_t> monstersOn(const CMapBin& map) {
  std::set<uint32_t> ids;
  for (const CMapMonster& monster : map.monsterlist()) ids.insert(monster.id());
  return ids;
}

// A template because ordinary and elite stages are separate message types with the same fields.
// The ASSERT inside only leaves this function, so the caller still checks the stages that follow.
template <class Stage>
void expectPlayable(const Stage& stage, const CMapBin& map) {
  SCOPED_TRACE(stage.name());
  // A section is one and a half screens wide. The multiplication has to come first, as 3 / 2 alone
  // is 1 in whole numbers: a screen of 1280 gives 1920.
  const uint32_t sectionWidth = map.sceenw() * 3 / 2;
  EXPECT_GE(map.mapw(), sectionWidth * stage.stagenum());
  for (uint32_t section = 1; section <= stage.stagenum(); ++section) {
    EXPECT_GT(toDefeat(map, section), 0u) << "section " << section;
  }
  // Looks at the section right after the last one, which the stage never reaches.
  EXPECT_EQ(toDefeat(map, stage.stagenum() + 1), 0u) << "monsters nobody ever meets";
  // Both conditions are read below, so the function has to end here if one is missing.
  ASSERT_GE(stage.starcondition_size(), 2);
  // The conditions are times, the longer one for two stars first and then the shorter one for
  // three. With a limit of 180, conditions of 120 and 60 are in order.
  EXPECT_GT(stage.starcondition(0), stage.starcondition(1));
  EXPECT_GT(stage.limittime(), stage.starcondition(0));

  // winvalue1 is compared with monster ids only for this way of winning, so other stages are done
  // here.
  if (stage.wintype() != WAR_WIN_KILL_BOSS) return;
  const bool hasTarget =
      std::any_of(map.monsterlist().begin(), map.monsterlist().end(), [&](const CMapMonster& m) {
        return m.id() == stage.winvalue1() && m.stage() == stage.stagenum();
      });
  EXPECT_TRUE(hasTarget) << "the monster to defeat is not in the last section";
}

TEST(WorldTest, TheClientTakesEveryTable) {
  eng::files().start(VONDU_RESOURCES, std::filesystem::temp_directory_path() / "world_test");
  std::vector<std::string> lines;
  // The listener holds a reference to lines, so it has to be taken away again before lines goes
  // out of scope.
  eng::setLogListener([&](std::string_view line) { lines.emplace_back(line); });
  EXPECT_EQ(GuideCfgMaster().Init("xlscfg/GuideCfg.cfg"), 0);
  EXPECT_EQ(GuideStepCfgMaster().Init("xlscfg/GuideStepCfg.cfg"), 0);
  EXPECT_EQ(CCfgLoader().LoadAllCfg(), 0);
  eng::setLogListener(nullptr);

  // One line for each table, none of them empty, and no complaint.
  const std::filesystem::directory_iterator tables(VONDU_RESOURCES "/xlscfg");
  // The number of lines must equal the number of files, so a table that none of the three loaders
  // opens is noticed. Copies of a directory iterator share their position, so tables can be walked
  // only once.
  EXPECT_EQ(std::ssize(lines), std::distance(begin(tables), end(tables)));
  // The length must not begin with 0, which rules out empty tables, and a line of another form
  // fails as well.
  EXPECT_THAT(lines, testing::Each(testing::MatchesRegex("=+cfg=xlscfg/.*,len=[1-9][0-9]*")));
}

TEST(WorldTest, EveryStageCanBeWon) {
  // From the id of a scene to the name of its map file. Stages refer to scenes by id, so the
  // scenes are read first.
  std::map<uint32_t, std::string> levelMaps;
  const auto scenes = read<MapCfgSet>("xlscfg/MapCfg.cfg");
  for (const MapCfg& scene : scenes.mapcfg()) {
    levelMaps[scene.id()] = scene.cfgid();
    // Who walks along the upper edge must stand inside the path-finding grid.
    const CMapBin map = readLevelMap(scene.cfgid());
    EXPECT_EQ(scene.midwalkh(), map.walkh()) << scene.cfgid();
    // With a grid of 40, a height of 200 lies on the line between two rows and is refused, while
    // 210 lies inside a row.
    EXPECT_NE(scene.midwalkh() % map.gridh(), 0u) << scene.cfgid();
  }
  const auto stages = read<WarMapCfgSet>("xlscfg/WarMapCfg.cfg");
  for (const WarMapCfg& stage : stages.warmapcfg()) {
    // An unknown id gives an empty name here, and reading the map then fails and is reported.
    const CMapBin map = readLevelMap(levelMaps[stage.mapid()]);
    expectPlayable(stage, map);
    std::set<uint32_t> named;
    for (const MapMonster& monster : stage.monsters()) named.insert(monster.monsterid());
    // The sets must be equal, so it is a mistake both to name a monster that the map lacks and to
    // place one that is not named.
    EXPECT_EQ(named, monstersOn(map)) << stage.name() << ": only kills of the named are counted";
  }
  const auto elite = read<EliteWarMapCfgSet>("xlscfg/EliteWarMapCfg.cfg");
  for (const EliteWarMapCfg& stage : elite.elitewarmapcfg()) {
    expectPlayable(stage, readLevelMap(levelMaps[stage.mapid()]));
  }
}

TEST(WorldTest, EveryMonsterOfTheStagesIsMetSomewhere) {
  std::set<uint32_t> met;
  // Goes through the folder instead of the stages, so maps of arenas and cities count too.
  for (const auto& map : std::filesystem::directory_iterator(VONDU_RESOURCES "/map/mapres")) {
    if (map.path().extension() == ".bin") met.merge(monstersOn(readLevelMap(map.path().stem())));
  }
  const auto monsters = read<MonsterCfgSet>("xlscfg/MonsterCfg.cfg");
  for (const MonsterCfg& monster : monsters.monstercfg())
    EXPECT_TRUE(met.contains(monster.id())) << monster.id();
}

TEST(WorldTest, EveryTaskIsHandedOutAndTakenBackInAnOpenCity) {
  // The task that opens the city in which somebody lives; 1 is open from the start.
  std::map<uint32_t, uint32_t> opens;
  const auto cities = read<OSDCfgSet>("xlscfg/OSDCfg.cfg");
  for (const OSDCfg& city : cities.osdcfg()) {
    const CMapBin map = readLevelMap(city.cfgid());
    for (const uint32_t npc : city.npclst()) {
      // If somebody is listed in two cities, the later row decides.
      opens[npc] = city.taskid();
      const bool placed = std::any_of(map.npclist().begin(), map.npclist().end(),
                                      [&](const CMapNPC& place) { return place.id() == npc; });
      EXPECT_TRUE(placed) << "nobody finds NPC " << npc << " in " << city.cfgid();
    }
  }
  const auto tasks = read<TaskCfgSet>("xlscfg/TaskCfg.cfg");
  for (const TaskCfg& task : tasks.taskcfg()) {
    // Looking up an id with [] would add it with 0 and so pass as open from the start; this check
    // prevents that.
    ASSERT_TRUE(opens.contains(task.getnpcid()) && opens.contains(task.commitnpcid()));
    // A city opened by task 5 may take back task 5 itself but hand out only task 6 and later, as
    // nobody can enter it before task 5 is done. Hence < here and <= below. City 1 is excepted, so
    // that it can hand out the first task.
    EXPECT_TRUE(opens[task.getnpcid()] == 1 || opens[task.getnpcid()] < task.taskid());
    EXPECT_TRUE(opens[task.commitnpcid()] <= task.taskid()) << task.taskname();
  }
}

TEST(WorldTest, EveryArenaHasItsBossesAndAPlaceForTheOpponent) {
  // The id under which a map marks the place of the opponent; each section needs one.
  constexpr uint32_t kOpponent = 99999;
  const auto arenas = read<ArenaMapLibCfgSet>("xlscfg/ArenaMapLibCfg.cfg");
  for (const ArenaMapLibCfg& arena : arenas.arenamaplibcfg()) {
    // Pairs of section and monster, as a boss in the wrong section is no use.
    std::set<std::pair<uint32_t, uint32_t>> placed;
    const CMapBin map = readLevelMap(arena.cfgid());
    for (const CMapMonster& monster : map.monsterlist()) {
      placed.emplace(monster.stage(), monster.id());
    }
    for (uint32_t section = 1; section <= arena.stagenum(); ++section) {
      EXPECT_TRUE(placed.contains({section, kOpponent})) << arena.cfgid();
      // The third list serves section 3 and whatever would come after it.
      const auto& bosses = section == 1   ? arena.passbossid1()
                           : section == 2 ? arena.passbossid2()
                                          : arena.passbossid3();
      for (const uint32_t boss : bosses) EXPECT_TRUE(placed.contains({section, boss}));
    }
  }
}

TEST(WorldTest, EveryWeaponCanAdvanceToTheTop) {
  // From star and step to the star and step that follow.
  std::map<std::pair<uint32_t, uint32_t>, std::pair<uint32_t, uint32_t>> next;
  const auto steps = read<WeaponStarStepCfgSet>("xlscfg/WeaponStarStepCfg.cfg");
  for (const WeaponStarStepCfg& step : steps.weaponstarstepcfg()) {
    next[{step.star(), step.step()}] = {step.nextstar(), step.nextstep()};
  }
  const auto weapons = read<WeaponCfgSet>("xlscfg/WeaponCfg.cfg");
  std::set<std::tuple<uint32_t, uint32_t, uint32_t>> rows;
  for (const WeaponCfg& weapon : weapons.weaponcfg()) {
    rows.emplace(weapon.weaponid(), weapon.initstar(), weapon.initstep());
  }
  // Checks a single step from each row. As the row it leads to is checked in the same way, the
  // steps join into a whole path. If weapon 5 stands at star 1, step 2 and the next is star 2,
  // step 0, then a row for 5, 2, 0 must exist. The highest row needs a next step as well, which
  // may lead to itself.
  for (const WeaponCfg& weapon : weapons.weaponcfg()) {
    const auto after = next.find({weapon.initstar(), weapon.initstep()});
    // after is dereferenced below, so the test cannot go on without a match.
    ASSERT_NE(after, next.end()) << weapon.cfgid();
    EXPECT_TRUE(rows.contains({weapon.weaponid(), after->second.first, after->second.second}))
        << weapon.cfgid();
  }
}

// Words reach up to ten and larger numbers stay digits: 3 gives "three", 11 gives "11". They are
// in lower case and have to match the texts exactly.
std::string inWords(uint32_t number) {
  constexpr const char* kWords[] = {"no",  "one",   "two",   "three", "four", "five",
                                    "six", "seven", "eight", "nine",  "ten"};
  return number < std::size(kWords) ? kWords[number] : std::to_string(number);
}

// The words, and no part of a longer number: "takes 1" is not in "takes 10".
bool tells(std::string_view text, std::string_view words) {
  // Places outside the text count as no digit. This covers at - 1 for a match at the very start,
  // where the unsigned value wraps to the largest one.
  const auto isDigit = [&](size_t at) {
    return at < text.size() && text[at] >= '0' && text[at] <= '9';
  };
  // Goes on after a rejected match, as the number may stand alone further on: in "takes 10, then
  // takes 1" the second one counts.
  for (size_t at = text.find(words); at != text.npos; at = text.find(words, at + 1)) {
    const size_t end = at + words.size();
    // A match is rejected if a digit at its edge touches another digit outside. For "takes 1" in
    // "takes 10" these are the 1 and the 0 after it; for "5 stamina" in "15 stamina" the 5 and the
    // 1 before it.
    if (!(isDigit(at) && isDigit(at - 1)) && !(isDigit(end - 1) && isDigit(end))) return true;
  }
  return false;
}

// Whoever changes one of these numbers is led to the words that tell it.
TEST(WorldTest, TextsTellTheNumbersOfTheirSources) {
  // A set, so a sentence that many rows lead to is looked for only once. Everything gathered here
  // is checked in one loop further down.
  std::set<std::pair<std::string, std::string>> told;  // the file, and what stands in it
  // Seconds are padded to two digits: 125 gives 2:05.
  const auto clock = [](uint32_t seconds) {
    return CVLib::formatText("%u:%02u", seconds / 60, seconds % 60);
  };
  // Divides in whole minutes, so 600 gives "within 10 minutes" and a rest of seconds is dropped.
  const auto inMinutes = [](uint32_t seconds) {
    return "within " + std::to_string(seconds / 60) + " minutes";
  };
  // None of these fights shows a clock: whoever is slower than the limit loses, and reads it only
  // here.
  const auto expectStars = [&](const char* panel, const auto& stages) {
    for (const auto& stage : stages) {
      // The second condition is the shorter time and belongs to three stars. Conditions of 120 and
      // 60 with a limit of 180 give "3 in 1:00, 2 in 2:00, 1 in 3:00".
      told.emplace(panel, "3 in " + clock(stage.starcondition(1)) + ", 2 in " +
                              clock(stage.starcondition(0)) + ", 1 in " + clock(stage.limittime()));
    }
  };
  const auto stages = read<WarMapCfgSet>("xlscfg/WarMapCfg.cfg");
  expectStars("ui_v2/WarInfoPanelUI.ExportJson", stages.warmapcfg());
  // The message read here is a temporary that lasts until the call has returned, which is enough
  // because only strings made from it are kept.
  expectStars("ui_v2/EliteWarInfoPanelUI.ExportJson",
              read<EliteWarMapCfgSet>("xlscfg/EliteWarMapCfg.cfg").elitewarmapcfg());

  constexpr uint32_t kDungeons = 100;  // in place of a chapter
  for (const WarMapCfg& stage : stages.warmapcfg()) {
    if (stage.warid() == kDungeons)
      told.emplace("ui_v2/DailyInstancePanel.ExportJson", inMinutes(stage.limittime()));
  }
  const auto arenas = read<ArenaMapLibCfgSet>("xlscfg/ArenaMapLibCfg.cfg");
  for (const ArenaMapLibCfg& arena : arenas.arenamaplibcfg()) {
    for (const char* const text :
         {"ui_v2/pvp_enter_panel_ui.ExportJson", "xlscfg/ArenaRuleCfg.cfg"})
      told.emplace(text, inMinutes(arena.limittime()));
  }

  const std::string genes = "xlscfg/GenTypeCfg.cfg";
  // The minus sign comes with the number and the plus is written out: a worst change of -2 and a
  // best one of 5 give "moves by -2 to +5".
  const std::string from = "moves by " + std::to_string(rules::kWorstGeneChange) + " to +";
  const auto levels = read<PlayerEnforceCfgSet>("xlscfg/PlayerEnforceCfg.cfg");
  for (const PlayerEnforceCfg& level : levels.playerenforcecfg()) {
    for (const int best : {level.regularsinglemaxupmax(), level.advancedsignlemaxupmax(),
                           level.mastersinglemaxupmax()})
      told.emplace(genes, from + std::to_string(best));
    told.emplace(genes, "gains " + std::to_string(level.superadd()) + " points");
  }

  // The level at which a try may fail first, for attack and defence.
  const auto tries = read<AttrStrengthenCfgSet>("xlscfg/AttrStrengthenCfg.cfg");
  std::map<uint32_t, uint32_t> risky;
  for (const AttrStrengthenCfg& level : tries.attrstrengthencfg()) {
    // emplace keeps the first row of each type, so the table has to list its levels in rising
    // order. The row tells the level a try leads to: if the one for 11 is the first below
    // certainty, the risk begins at level 10.
    if (level.prob() < SYSTEM_RATIO_BASE) risky.emplace(level.type(), level.level() - 1);
  }
  for (const auto& [side, level] : risky)
    told.emplace("ui_v2/AttrStrengthenPanelUI.ExportJson",
                 "From level " + std::to_string(level) + " on it may fail");

  const auto items = read<ItemCfgSet>("xlscfg/ItemCfg.cfg");
  // Finds the item that is eaten and compares its description with the experience in the other
  // table. The ASSERT only leaves the lambda, so the remaining items are still checked.
  const auto expectFood = [&](uint32_t id, uint32_t experience) {
    const auto item = std::ranges::find(items.itemcfg(), id, &ItemCfg::itemid);
    ASSERT_NE(item, items.itemcfg().end()) << id;
    EXPECT_TRUE(tells(item->itemdesc(), std::to_string(experience) + " experience"))
        << item->itemname() << " gives " << experience;
  };
  const auto weaponFood = read<WeaponExpItemCfgSet>("xlscfg/WeaponExpItemCfg.cfg");
  for (const WeaponExpItemCfg& food : weaponFood.weaponexpitemcfg())
    expectFood(food.itemcfgid(), food.weaponexp());
  const auto equipmentFood = read<EquipExpItemCfgSet>("xlscfg/EquipExpItemCfg.cfg");
  for (const EquipExpItemCfg& food : equipmentFood.equipexpitemcfg())
    expectFood(food.itemcfgid(), food.equipexp());

  // Copies the only row that is used, as the message it comes from is gone after this line.
  const auto settings = read<GlobalCfgSet>("xlscfg/GlobalCfg.cfg").globalcfg(0);
  told.emplace("xlscfg/NotificationCfg.cfg",
               "tower takes " + std::to_string(settings.infinitemanual()));
  told.emplace("ui_v2/DailyInstancePanel.ExportJson",
               "A win costs " + std::to_string(settings.dailyinstancemanualcost()) + " stamina");

  told.emplace("xlscfg/StoryCfg.cfg",
               "turn the first " + inWords(settings.freeqianghuncnt()) + " for free");

  const std::string cardDays = "for " + std::to_string(rules::kMonthCardDays) + " days";
  // Numbers that stand in the rules instead of a table, each with a file that tells it. One
  // constant may need several lines, as the text of an error and that of a panel are separate.
  told.insert({
      {"xlscfg/TextCfg.cfg", cardDays},
      {"xlscfg/NounCfg.cfg", cardDays},
      {"xlscfg/DailyActCfg.cfg", std::to_string(rules::kStaminaGift) + " stamina"},
      {"xlscfg/ActCfg.cfg", "up to " + std::to_string(rules::kMostStoredManual)},
      {"xlscfg/ActCfg.cfg", "first " + std::to_string(rules::kEnvelopeDays) + " days"},
      {"xlscfg/TextCfg.cfg", "to " + inWords(rules::kMostGuildApplications) + " guilds"},
      {"xlscfg/ErrorCode.cfg", "to " + inWords(rules::kMostGuildApplications) + " guilds"},
      {"xlscfg/TextCfg.cfg", "need " + inWords(rules::kFreeCellsForElite) + " free places"},
      {"ui_v2/LotteryStartPanelUI.ExportJson", "Draw " + inWords(rules::kDrawsOfBatch) + " times"},
  });
  for (const auto& [name, words] : told) {
    // Messages store their strings as plain bytes, so the .cfg files can be searched without
    // knowing their types, just like the panels. A missing file gives an empty text and fails the
    // check.
    std::ifstream file(VONDU_RESOURCES "/" + name, std::ios::binary);
    const std::string content(std::istreambuf_iterator<char>(file), {});
    EXPECT_TRUE(tells(content, words)) << name << " lacks: " << words;
  }

  const auto milestones = read<MilestoneCfgSet>("xlscfg/MilestoneCfg.cfg");
  for (const MilestoneCfg& one : milestones.milestonecfg())
    EXPECT_TRUE(tells(one.milestonedesc(), std::to_string(one.target().r1())))
        << one.milestonedesc();
  const auto tasks = read<DailyTaskCfgSet>("xlscfg/DailyTaskCfg.cfg");
  for (const DailyTaskCfg& task : tasks.dailytaskcfg()) {
    const uint32_t goal = rules::goalOf(task.target());  // one and two are told by words
    if (goal > 2)
      EXPECT_TRUE(tells(task.dailytaskdesc(), std::to_string(goal))) << task.dailytaskdesc();
  }
}

// By a table, or by the game itself.
TEST(WorldTest, NoSoundIsMadeThatNothingPlays) {
  namespace fs = std::filesystem;
  // The text of all tables and sources in one string, searched once or twice for each sound.
  std::string players;
  for (const char* const folder : {"content/tables", "Classes"}) {
    for (const auto& entry : fs::recursive_directory_iterator(fs::path(VONDU_SOURCES) / folder)) {
      if (!entry.is_regular_file()) continue;
      std::ifstream file(entry.path());
      players.append(std::istreambuf_iterator<char>(file), {});
    }
  }
  const auto isCalled = [&](const fs::path& name) {
    // The quotes on both sides keep a name from being found inside a longer one, as "hit" in
    // "big_hit". They also mean that a name written together with its folder is not found.
    return players.find('"' + name.string() + '"') != std::string::npos;
  };
  for (const auto& entry : fs::recursive_directory_iterator(VONDU_RESOURCES "/sound")) {
    const fs::path& file = entry.path();
    if (entry.is_directory()) continue;
    // A sound may be called with its ending or without it: for click.ogg both "click.ogg" and
    // "click" will do.
    EXPECT_TRUE(isCalled(file.filename()) || isCalled(file.stem())) << file.filename();
  }
}

// The table of pictures cannot read the table of maps.
TEST(WorldTest, EachStagesPictureShowsTheLandOfItsMap) {
  const auto maps = read<MapCfgSet>("xlscfg/MapCfg.cfg");
  const auto stages = read<WarMapCfgSet>("xlscfg/WarMapCfg.cfg");
  std::ifstream pictures(VONDU_SOURCES "/content/pictures/sheets/ui_v2/key_stages.art");
  // Takes the id of the stage from the name of the picture and the three words after "stage" from
  // its drawing. A line such as "key_stages/stage_3_a.png 90x90 stage hill wood grass" gives 3 and
  // "hill wood grass"; other lines are passed over.
  const std::regex picture(R"(key_stages/stage_(\d+)_.* stage (\w+ \w+ \w+).*)");
  // Points into line, so its parts must be used before the next line is read.
  std::smatch match;
  size_t found = 0;
  for (std::string line; std::getline(pictures, line);) {
    if (!std::regex_match(line, match, picture)) continue;
    const auto id = static_cast<uint32_t>(std::stoul(match[1]));
    ++found;
    const auto stage = std::ranges::find(stages.warmapcfg(), id, &WarMapCfg::id);
    ASSERT_NE(stage, stages.warmapcfg().end()) << line;
    const auto map = std::ranges::find(maps.mapcfg(), stage->mapid(), &MapCfg::id);
    ASSERT_NE(map, maps.mapcfg().end()) << line;
    // The three words are compared as one text, so their order counts: back, middle, front.
    EXPECT_EQ(match[2], map->backid() + " " + map->midid() + " " + map->foreid()) << id;
  }
  // Without this, a file that is missing or written in another form would pass with nothing
  // compared.
  EXPECT_GT(found, 0u);
}

}  // namespace
