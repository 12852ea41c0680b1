// What a fight needs of the game's files, and when.
#include <filesystem>
#include <fstream>

#include "Classes/CfgMaster/MapCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/ProtoDescCpp/MapBin.pb.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "engine/files/Files.h"
#include "server/roles/Awards.h"
#include "tests/player/FightTest.h"

using namespace eng;
namespace fs = std::filesystem;

// Removes or damages files around a fight. A stage whose map is unusable must leave the player
// where he is, with a message and his stamina untouched, and a fight that has begun must run on
// without its files. ownMapOf() gives the test a map folder of its own, and expectTurnedBackFrom()
// tries both ways into a fight with it. LoadedFightTest repeats the second check for several
// stages.
class FilesTest : public FightTest {
protected:
  // The link of the stage's level map, which the test may now take away or replace.
  static fs::path ownMapOf(uint32_t stage) {
    const fs::path maps = resources() / "map";
    // The target has to be read before the link is removed. As a real folder takes the link's
    // place, this works once for each test.
    const fs::path built = fs::read_symlink(maps);
    // This removes the link itself; the built folder behind it stays as it is.
    fs::remove(maps);
    fs::create_directories(maps / "mapres");
    for (const auto& entry : fs::directory_iterator(built / "mapres"))
      fs::create_symlink(entry.path(), maps / "mapres" / entry.path().filename());
    const uint32_t scene = the<CWarMapCfgMaster>().GetWarMapCfgByID(stage)->mapid();
    return maps / "mapres" / (the<CMapCfgMaster>().GetMapCfgByID(scene)->cfgid() + ".bin");
  }

  void expectTurnedBackFrom(uint32_t stage) {
    expectComplaint("MapBinReader");
    expectComplaint("analyseMapInfo failed");
    expectComplaint("cannot be entered");
    const uint32_t stamina = storedRole().player().remainmanual();
    the<CLevelControl>().enterStage(stage);
    const auto isTold = [this] {
      return std::ranges::any_of(game.log(), [](const std::string& line) {
        return line.find(TextStr(9801)) != line.npos;
      });
    };
    ASSERT_TRUE(game.waitFor(isTold, 10));
    // Whatever is still under way gets to finish first, so that stamina taken late would be
    // noticed.
    settle();
    EXPECT_EQ(storedRole().player().remainmanual(), stamina);

    // Without this the message of the first attempt would satisfy the second wait at once.
    game.forget();  // other fights find out only while they load
    SceneManager::sharedSceneManager().enterScene(
        the<CWarMapCfgMaster>().GetWarMapCfgByID(stage)->mapid());
    ASSERT_TRUE(game.waitFor(isTold, 10));
    EXPECT_EQ(BaseScene::running()->getSceneID(), the<UserObj>().info.sceneID);
    game.run(0.5);
    game.savePicture("fight_not_entered.png");
  }
};

TEST_F(FilesTest, AMapWithoutSizeOrFileLeavesThePlayerInTheCityWithAMessage) {
  enterOpenCity();
  const fs::path map = ownMapOf(1);
  CMapBin bin;
  ASSERT_TRUE(bin.ParseFromString(files().read(map.string()).value()));
  // Kept before the map is changed, for the last part of the test.
  const std::string whole = bin.SerializeAsString();

  // This also takes away the link, so the writes below create a file of the test's own and do not
  // go through to the built map.
  fs::remove(map);
  expectTurnedBackFrom(1);

  game.forget();
  bin.set_gridw(0);
  // The stream is a temporary and closes at the end of the statement, so the file is complete
  // before it is read.
  std::ofstream(map, std::ios::binary) << bin.SerializeAsString();
  expectTurnedBackFrom(1);

  // With the whole map back the same stage opens, so the two refusals have left nothing behind
  // that blocks it.
  std::ofstream(map, std::ios::binary) << whole;
  the<CLevelControl>().enterStage(1);
  waitForFight();
}

class LoadedFightTest : public FilesTest, public testing::WithParamInterface<uint32_t> {};

INSTANTIATE_TEST_SUITE_P(Stage, LoadedFightTest, testing::Values(5, 28),
                         testing::PrintToStringParamName());

TEST_P(LoadedFightTest, NoFileIsReadWhileItRuns) {
  enterStage(GetParam(), [](server::Role& role) {
    role.mutable_player()->set_level(60);
    give(role, {server::item(ConstHelper(CONST_MEDICINE_ITEM), 1)});
    give(role, server::Thing{vmsg::THING_WEAPON, 920, 1});
    role.add_weapon_array(role.last_thing());
  });
  // From here on, whatever the fight needs must already be loaded: the medicine, the second weapon
  // and the end of the fight included.
  takeFilesAway();
  game.forget();

  game.tap("dodge_layout/skill_button");
  game.run(1);
  game.tap("medical_btn");
  game.tap("change_weapon_btn");
  ASSERT_TRUE(fightUntil(
      [] {
        // The condition also heals him on each check, so that the fight lasts until it is won.
        hero().setHP(hero().getMaxHP());
        return scene().isFightOver();
      },
      300));

  // Without a single sound the loop below would pass without testing anything.
  ASSERT_FALSE(effects().empty());
  for (const std::string& sound : effects())
    ASSERT_TRUE(scene().effectSounds().contains(sound)) << sound;
}

TEST_F(FilesTest, NoFileIsReadWhenTheFightRestsForAQuestion) {
  enterStage(1, [](server::Role& role) {
    // The full amount held is taken, so medicine, bullets and revival each have to be asked for.
    // The gold is there to pay with.
    for (const uint32_t item : std::initializer_list<uint32_t>{
             ConstHelper(CONST_MEDICINE_ITEM), vmsg::ITEM_ID_BULLETS, vmsg::ITEM_ID_RELIVE})
      take(role, server::item(item, static_cast<uint32_t>(held(role, vmsg::THING_ITEM, item))));
    give(role, {server::gold(500)});
  });
  takeFilesAway();
  const auto tapAll = [this](std::initializer_list<const char*> buttons) {
    for (const char* const button : buttons) {
      game.tap(button);
      game.run(1);
    }
  };
  tapAll({"pause_btn", "resume_btn", "medical_btn", "close_btn"});

  holdFire();
  // With 0.1 left the magazine runs dry within the second of fire that follows, which brings up
  // the offer to fill it.
  hero().gun().setBulletTime(0.1f);
  game.run(1);
  holdFire(false);
  tapAll({"fill_btn", "yes_btn"});

  kill(hero());
  // The button is waited for because it appears some time after his death.
  ASSERT_TRUE(game.waitFor([this] { return game.has("revive_btn"); }, 5));
  tapAll({"revive_btn", "yes_btn"});
  EXPECT_FALSE(scene().isFightPaused());
}
