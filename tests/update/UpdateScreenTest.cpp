// What the player sees of an update: the way to the login, and what it brought.
#include <gmock/gmock.h>

#include <fstream>
#include <regex>

#include "Classes/CfgMaster/HeroCfgMaster.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/game/update/UpdateMgrImp.h"
#include "Classes/game/update/UpdateResScene.h"
#include "engine/app/Director.h"
#include "engine/armature/ArmatureData.h"
#include "engine/files/Files.h"
#include "engine/graphics/Frames.h"
#include "tests/kit/Game.h"
#include "tests/kit/HttpServer.h"
#include "tests/kit/OnlineGame.h"
#include "tests/update/Package.h"

using testing::Contains;
using testing::HasSubstr;

namespace {

// A file that cannot be opened gives an empty string and no error.
std::string builtFile(const std::string& name) {
  std::ifstream file(kit::builtResources() / name, std::ios::binary);
  return {std::istreambuf_iterator<char>(file), {}};
}

}  // namespace

TEST(UpdateScreen, TheLoginShowsWhatTheUpdateBrought) {
  kit::HttpServer server;
  const std::string package = zip({{"Resources/notice", "Fresh news"}});
  offer(server, package, sign(package));
  kit::OnlineGame game(server.url() + "dir");
  game.step(5);
  // After so few steps the search is still going on, so its text can be seen before the notice
  // replaces it.
  EXPECT_EQ(game.textOf("tip_txt"), "Looking for a new version...");
  game.savePicture("update_looking.png");
  ASSERT_TRUE(game.waitFor([&] { return game.has("notice_txt"); }));
  EXPECT_EQ(game.textOf("notice_txt"), "Fresh news");
}

TEST(UpdateScreen, PicturesThatAreLoadedAlreadyAreReadAnew) {
  kit::HttpServer server;
  std::string sheet = builtFile("ui_v2/share.plist");
  const std::string frames = "\"frames\": {";
  // The new frame goes in right behind the opening brace of the list, which is why it ends with a
  // comma.
  sheet.insert(sheet.find(frames) + frames.size(),
               "\"share/fresh.png\": {\"x\": 0, \"y\": 0, \"w\": 8, \"h\": 8},");
  const std::string small = builtFile("buff/heal/heal0.png");
  const std::string night = "effect/denglujiemian/denglujiemian.ExportJson";
  // Renaming the bone gives the new file something the old one lacks, so finding "harbour" proves
  // that the armature was read again.
  const std::string newNight =
      std::regex_replace(builtFile(night), std::regex("\"town\""), "\"harbour\"");
  const std::string package = zip({{"Resources/ui_v2/share.plist", sheet},
                                   {"Resources/ui_bg/bg_login.png", small},
                                   {"Resources/" + night, newNight}});
  offer(server, package, sign(package));
  kit::OnlineGame game(server.url() + "dir");
  // The sheet and the picture have to be loaded before the update ends. Otherwise the checks below
  // would show a first load and not a second one.
  ASSERT_TRUE(eng::frames().hasSheet("ui_v2/share.plist"));
  const eng::Size old = eng::textures().get("ui_bg/bg_login.png")->size();
  ASSERT_TRUE(game.waitFor([&] { return game.has("login_btn"); }));
  EXPECT_TRUE(eng::frames().find("share/fresh.png"));
  // The background was replaced by a small picture of another size, so an old texture would give
  // itself away by its size.
  EXPECT_NE(eng::textures().get("ui_bg/bg_login.png")->size(), old);
  EXPECT_GE(eng::armatures().find("denglujiemian")->boneIndex("harbour"), 0);
}

TEST(UpdateScreen, AFailureKeepsNobodyFromPlaying) {
  kit::HttpServer server;
  // This is neither an archive nor rightly signed. The signature is checked first, so the log
  // reports 1007 and not the 1008 of a broken archive.
  offer(server, "no package", "no sign");
  kit::OnlineGame game(server.url() + "dir");
  ASSERT_TRUE(game.waitFor([&] { return game.has("login_btn"); }));
  EXPECT_THAT(game.log(), Contains(HasSubstr("update done. error ret [1007], file [p2.zip]")));
}

// A crash, a full disk or another version of the game may leave tables that cannot be read.
TEST(UpdateScreen, DamagedDownloadsKeepNobodyFromPlaying) {
  for (const char* const table : {"SceneCfg", "HeroCfg"}) {  // of the start, and of the whole game
    SCOPED_TRACE(table);
    kit::HttpServer server;
    server.put("/dir/cdnurl", "");
    const kit::DirectoryResources resources(server.url() + "dir");
    // Runs as the game is created, so the damaged files are in the writable folder before the game
    // reads its tables.
    const auto damaged = [table] {
      const std::filesystem::path folder = eng::files().writablePath();
      std::filesystem::create_directories(folder / "data/Resources/xlscfg");
      // The version is far above that of the packed resources. A lower one would have the
      // downloads dropped as outdated, and the damaged table would never be read.
      std::ofstream(folder / "local_version.json") << R"({"ver":1000000})";
      std::ofstream(folder / "data/Resources/xlscfg" / (std::string(table) + ".cfg")) << "half a";
      return kit::makeVondu();
    };
    kit::Game game(damaged, kit::usualFrame(), resources.path());
    ASSERT_TRUE(game.waitFor([&] { return game.has("login_btn"); }, 10));
    // The rows must come from the packed table, since the downloaded one holds only "half a".
    EXPECT_FALSE(the<CHeroCfgMaster>().rows().empty());
    EXPECT_FALSE(UpdateMgrImp::localVersion()) << "else the next update would not bring them";
  }
}

TEST(UpdateScreen, NewCodeInsistsOnARestart) {
  kit::HttpServer server;
  const std::string package = zip({{"lib/libgame.so", "code"}});
  offer(server, package, sign(package));
  kit::OnlineGame game(server.url() + "dir");
  ASSERT_TRUE(game.waitFor([&] { return game.has("yes_btn"); }));
  game.tap(eng::Point{20, 20});  // beside the dialog, which closes it
  EXPECT_FALSE(game.has("yes_btn"));
  // Closing the dialog is no way around the restart: a little later it has to be back with the
  // same button.
  game.run(2);
  EXPECT_EQ(game.textOf("yes_btn"), "Restart");
  game.savePicture("update_restart.png");
  game.tap("yes_btn");
  EXPECT_THAT(game.log(), Contains(HasSubstr("GameInf::doRestartGame")));
  EXPECT_TRUE(eng::director().wantsRestart());
  // Until the restart the player must not get to the login with the old code running.
  EXPECT_FALSE(game.has("login_btn"));
}

TEST(UpdateScreen, InASceneOfItsOwnItLeadsToTheTitle) {
  kit::HttpServer server;
  const std::string package = zip({{"Resources/notice", "Fresh news"}});
  offer(server, package, sign(package));
  kit::OnlineGame game(server.url() + "dir");
  ASSERT_TRUE(game.waitFor([&] { return game.has("notice_txt"); }));
  // The second run finds an empty list and therefore nothing to install, so it only has to find
  // its way back to the title.
  server.put("/version.json", "[]");

  SceneManager::sharedSceneManager().enterScene(eng::make<UpdateResScene>(), true, false);
  game.step(5);
  // The notice belongs to the title. Its absence shows that the scene has really changed, so the
  // wait below cannot be met by the old one.
  EXPECT_FALSE(game.has("notice_txt"));
  EXPECT_EQ(game.textOf("tip_txt"), "Looking for a new version...");
  EXPECT_TRUE(game.waitFor([&] { return game.has("notice_txt"); }));
}
