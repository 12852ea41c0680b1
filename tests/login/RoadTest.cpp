// From the title to the first scene, by taps alone, against the local game server.
#include <gmock/gmock.h>

#include <optional>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/scene/BaseScene.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/platform/ChannelInf.h"
#include "Classes/platform/local/LocalChannel.h"
#include "engine/ui/TextField.h"
#include "server/process/ServerProcess.h"
#include "tests/kit/OnlineGame.h"
#include "tests/kit/OwnAddress.h"

namespace {

// Takes one player through login, a lost link, logout and a change of account, against a real
// server process on an address of its own. The steps build on each other: the role made at first
// is the one that is chosen later, and its name is the one that is refused to a second role.
// Screens are reached by waiting for a widget or a type of scene, never by a fixed time alone.
constexpr unsigned kLogin = 1, kCity = 2, kFight = 3;  // types of scenes

class Road : public testing::Test {
protected:
  // Port 0 leaves the choice to the server. The roles lie in the test's folder, so a second start
  // finds those of the first.
  void startServer(uint16_t port) {
    server.emplace(server::Settings{
        .address = kit::ownAddress(), .httpPort = port, .roles = folder.path() / "roles.db"});
    ASSERT_NE(server->directory(), "");
  }

  static bool isIn(unsigned sceneType) {
    // There may be no running scene, which counts as being in none of them.
    const BaseScene* const scene = BaseScene::running();
    return scene && scene->getSceneType() == sceneType;
  }

  // Declared before the server, so that the server is gone before its folder is removed.
  const kit::TemporaryFolder folder;
  std::optional<server::ServerProcess> server;
};

}  // namespace

TEST_F(Road, ANewPlayerGetsInAndComesBack) {
  startServer(0);
  kit::OnlineGame game(server->directory());
  const auto tapWhenThere = [&](const char* widget) {
    ASSERT_TRUE(game.waitFor([&] { return game.has(widget); })) << widget;
    game.run(1);  // looks at it
    game.tap(widget);
  };

  ASSERT_TRUE(game.waitFor([&] { return game.has("notice_txt"); }));
  game.savePicture("login_news.png");
  tapWhenThere("ok_btn");
  game.savePicture("login_title.png");
  tapWhenThere("login_btn");
  tapWhenThere("right_flip_btn");
  game.run(2);
  game.savePicture("login_create_role.png");
  // The name that the game itself proposed, kept to recognise the role after the logout.
  const std::string name = game.textOf("role_name_input_txt");
  tapWhenThere("create_btn");
  ASSERT_TRUE(game.waitFor([&] { return isIn(kFight); }));

  // The server goes down and comes back: so does the player.
  const std::string directory = server->directory();
  // The address had to be copied first, as the server object ends here.
  server.reset();
  ASSERT_TRUE(game.waitFor([&] { return game.has("yes_btn"); }));
  game.savePicture("login_link_lost.png");
  // The same port again, since the running game knows no other. From a tail such as ":8080/dir"
  // the number starts behind the last colon, and stoi stops at the slash.
  startServer(static_cast<uint16_t>(std::stoi(directory.substr(directory.rfind(':') + 1))));
  tapWhenThere("yes_btn");
  // The text is compared as well, because other messages use a desc_txt too.
  ASSERT_TRUE(game.waitFor(
      [&] { return game.has("desc_txt") && game.textOf("desc_txt") == "You are back online!"; }));
  EXPECT_TRUE(isIn(kFight));

  // After a logout the role waits to be chosen.
  the<GameInf>().doSDKLogout();
  ASSERT_TRUE(game.waitFor([&] { return isIn(kLogin); }));
  tapWhenThere("ok_btn");
  tapWhenThere("login_btn");
  ASSERT_TRUE(game.waitFor([&] { return game.has("enter_btn"); }));
  game.run(1);
  game.savePicture("login_choose_role.png");
  EXPECT_EQ(game.textOf("role_name_txt"), name);

  // Nobody else may have its name.
  game.tap("txt_add_role_img");
  game.run(1);
  dynamic_cast<eng::ui::TextField&>(*game.find("role_name_input_txt")).setText(name);
  tapWhenThere("create_btn");
  tapWhenThere("yes_btn");  // the server's reason
  game.run(1);
  EXPECT_TRUE(game.has("tip_txt"));
  game.savePicture("login_name_taken.png");
  game.tap("back_btn");

  tapWhenThere("enter_btn");
  // Either scene will do: what matters is that the role gets in.
  ASSERT_TRUE(game.waitFor([&] { return isIn(kCity) || isIn(kFight); }));

  // Another account has no role yet.
  localChannel().loginInfo = R"({"channel":"local","uid":"Ann"})";
  ChannelInf::switchAccount(0);
  ASSERT_TRUE(game.waitFor([&] { return isIn(kLogin); }));
  tapWhenThere("ok_btn");
  tapWhenThere("login_btn");
  // The field for a name shows that a role is to be made, where the first account was offered one
  // to enter.
  EXPECT_TRUE(game.waitFor([&] { return game.has("role_name_input_txt"); }));
}
