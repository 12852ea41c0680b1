// The way into the game and back after a lost link, against the local game server.

#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>

#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/basic/net/QNetMgr.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/game/login/HttpProxy.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/LoginObj.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/pay/UserGoldControl.h"
#include "Classes/game/tutorial/Lesson.h"
#include "Classes/rules/Errors.h"
#include "Classes/socket/wire/Seal.h"
#include "engine/app/Director.h"
#include "server/process/ServerProcess.h"
#include "tests/kit/OwnAddress.h"
#include "tests/kit/Stage.h"

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

// Set for the processes that play the other players of TenPlayersComeInAtOnce.
constexpr char kServer[] = "VONDU_TEST_SERVER";
constexpr char kPlayer[] = "VONDU_TEST_PLAYER";

// An unset variable gives the second argument; a variable that is set but empty gives the empty
// text.
std::string setting(const char* name, const char* absent) {
  const char* const value = std::getenv(name);
  return value ? value : absent;
}

// Gives each test its own server with its own file of roles. A process started by
// TenPlayersComeInAtOnce finds the address of a server in its environment instead, and shares that
// one.
class Login : public Stage {
protected:
  Login() : directory(setting(kServer, "")) {
    CCfgLoader().LoadAllCfg();  // as the title screen does
    // The server belongs to the parent process here, so none is started and the member stays
    // empty.
    if (!directory.empty()) return;
    server.emplace(settings);
    directory = server->directory();
    EXPECT_NE(directory, "");
  }

  // Until the server has told which roles the account has.
  void logIn() {
    // The directory's answer must be in before the next line, which takes the server's address
    // from it.
    the<HttpProxy>().sendGetDirInfoRqst(directory);
    the<QNetMgr>().InitNetConnection(the<LoginObj>().getCurSvrInfo().ip, kGamePort);
    proxy.sendLoginRqst(R"({"channel":"local","uid":")" + player + R"(","token":"t1"})");
    // An account with roles gets a list, a new one an error that says there is none. Either of
    // them ends the wait.
    ASSERT_TRUE(game.waitFor([&] {
      return hasReceived(vmsg::CMD_PLAYER_QUERY_ROLES) ||
             hasLogged("ErrorCode=" + std::to_string(rules::kErrorNoRole));
    }));
  }
  void enterGame() {
    // Registering also enters the game, so the wait is for the first scene of the tutorial.
    proxy.sendRegisterRqst(1, player);
    ASSERT_TRUE(game.waitFor([&] { return sceneID() == lesson::kFirstScene; }));
  }

  bool hasLogged(const std::string& text) const {
    return std::ranges::any_of(
        game.log(), [&](const std::string& line) { return line.find(text) != line.npos; });
  }
  // Compares whole lines, since a search for a part would take command 530 for 53.
  bool hasReceived(uint32_t command) const {
    return std::ranges::count(game.log(), "[trace]recv cmd " + std::to_string(command)) > 0;
  }
  // Zero when no scene is running; a scene without an id of its own, such as EmptyScene, also
  // gives zero.
  static unsigned sceneID() {
    const BaseScene* const scene = BaseScene::running();
    return scene ? scene->getSceneID() : 0;
  }

  // The order of these members counts: the settings need the folder's path, and the server,
  // declared after both, is stopped before the folder is removed.
  const kit::TemporaryFolder folder;
  // Kept as a member so that a test can start a second server on the same role file and find its
  // roles again.
  const server::Settings settings{
      .address = kit::ownAddress(), .httpPort = 0, .roles = folder.path() / "roles.db"};
  std::optional<server::ServerProcess> server;
  std::string directory;
  const std::string player = setting(kPlayer, "Max");
  LoginProxy& proxy = the<LoginControl>().getProxy();
  UserObj& user = the<UserObj>();
};

TEST_F(Login, ANewRoleStartsWithTheTutorial) {
  logIn();
  EXPECT_TRUE(the<LoginObj>().getRoleInfoList().empty());
  enterGame();
  EXPECT_EQ(user.info.nick, player);
  EXPECT_EQ(user.info.uid, player);
  // The bits from 21 upwards in a uin hold the zone.
  EXPECT_EQ(user.info.uin >> 21, static_cast<uint32_t>(user.info.zoneID));
  EXPECT_GT(user.info.HP, 0u);
  // The key must not be zero for another reason too: below, the log is searched for its digits,
  // and a plain 0 would turn up anywhere.
  EXPECT_NE(user.getQuickLoginKey(), 0u);
  // What lets people in stays out of the log.
  EXPECT_THAT(game.log(), Not(Contains(HasSubstr("t1\""))));
  EXPECT_THAT(game.log(), Not(Contains(HasSubstr(std::to_string(user.getQuickLoginKey())))));
}

// Each in a process of its own, as the game knows one player.
TEST_F(Login, TenPlayersComeInAtOnce) {
  std::vector<pid_t> players;
  for (int i = 0; i < 10; ++i) {
    const std::string name = "Player" + std::to_string(i);
    // In the child fork() returns 0, so only the child goes on below; the parent starts the next
    // one at once, without waiting, so that the players really overlap.
    players.push_back(fork());
    if (players.back() != 0) continue;
    setenv(kServer, directory.c_str(), true);
    setenv(kPlayer, name.c_str(), true);
    // The test program starts itself again with a single test, which finds the server and the
    // player's name in the variables set above.
    execl("/proc/self/exe", "player", "--gtest_filter=Login.ANewRoleStartsWithTheTutorial",
          nullptr);
    // Reached only when execl fails. The child must end here without cleaning up, or it would run
    // on as a second copy of this test and tear down what belongs to the parent.
    _exit(1);
  }
  for (const pid_t process : players) {
    // Begins as a failure, so a waitpid that gives nothing does not pass for success. Zero means
    // that the child ended normally and its test passed.
    int status = -1;
    waitpid(process, &status, 0);
    EXPECT_EQ(status, 0);
  }
}

TEST_F(Login, AnOldRoleEntersItsCityOnce) {
  logIn();
  enterGame();
  // Without this, the lines of the first login would end the waits of the second one at once.
  game.forget();
  logIn();
  ASSERT_EQ(the<LoginObj>().getRoleInfoList().size(), 1u);
  EXPECT_EQ(the<LoginObj>().getRoleInfoList()[0].nick(), player);
  proxy.sendRoleLoginRqst(static_cast<uint32_t>(the<LoginObj>().getRoleInfoList()[0].uin()));
  ASSERT_TRUE(game.waitFor([&] { return sceneID() == user.info.sceneID; }));

  // From a scene with id 0 it shows whether the answer to a mere query leads into the city again.
  // The extra second leaves time for that to happen.
  enter(eng::make<EmptyScene>());
  game.forget();
  proxy.sendQueryPlayerInfoRqst(user.info.uin);
  ASSERT_TRUE(game.waitFor([&] { return hasReceived(vmsg::CMD_PLAYER_QUERY); }));
  game.run(1);
  EXPECT_EQ(sceneID(), 0u);
}

TEST_F(Login, APurchaseIsOrderedPaidAndDelivered) {
  logIn();
  enterGame();
  const uint32_t before = user.info.gold;
  the<UserGoldControl>().startBuy(
      {.productID = "2", .realPayMoney = 600, .singlePrice = 600, .name = "60 gold"});
  // The channel's callback only says that the payment went through. The gold comes from the server
  // afterwards, so it has a wait of its own.
  ASSERT_TRUE(
      game.waitFor([&] { return hasLogged("ChannelInfoCallback::onBuyCallback,code [0]"); }));
  ASSERT_TRUE(game.waitFor([&] { return user.info.gold >= before + 60; }));
  EXPECT_THAT(game.log(), Not(Contains(HasSubstr("t1\""))));
}

// The server dies, and another one starts.
TEST_F(Login, ALostLinkIsTakenUpAgain) {
  logIn();
  enterGame();
  eng::director().pause();  // the player has paused a fight
  server.reset();
  ASSERT_TRUE(game.waitFor([&] { return game.has("yes_btn"); }));
  EXPECT_TRUE(eng::director().isPaused());  // until he is back at the keys

  // Closed without an answer, the dialog comes back.
  the<CommonDialog>().close();
  game.run(1);
  ASSERT_TRUE(game.has("yes_btn"));

  // The same settings mean the same role file, so the new server knows the player.
  server.emplace(settings);
  ASSERT_TRUE(server->ports());
  // The counts below shall cover only what is sent from the tap on.
  game.forget();
  game.tap("yes_btn");
  ASSERT_TRUE(game.waitFor([&] { return hasLogged("doQuickLoginSuccess"); }));
  game.run(1);
  EXPECT_EQ(game.textOf("desc_txt"), TextStr(1110));
  // The player is still in the scene that he was in when the link broke.
  EXPECT_EQ(sceneID(), 90001u);
  const auto timesSent = [&](uint32_t command) {
    return std::ranges::count(game.log(), "[trace]send cmd " + std::to_string(command));
  };
  EXPECT_EQ(timesSent(vmsg::CMD_PLAYER_QUICK_LOGIN), 1);
  // The server tells by itself what others have done meanwhile.
  for (const uint32_t question : {vmsg::CMD_PLAYER_QUERY, vmsg::CMD_FRIEND_QUERY})
    EXPECT_EQ(timesSent(question), 0);
}

TEST_F(Login, WithoutAServerThePlayerIsBackAtTheLogin) {
  logIn();
  enterGame();
  server.reset();
  ASSERT_TRUE(game.waitFor([&] { return game.has("yes_btn"); }));
  game.tap("yes_btn");
  // The attempts end between 9.5 and 12.5 seconds after the tap. Until then the scene stays;
  // afterwards the login scene is there and the uin is cleared.
  game.run(9.5);
  EXPECT_EQ(sceneID(), 90001u);
  game.run(3);
  EXPECT_EQ(sceneID(), 1u);
  EXPECT_EQ(user.info.uin, 0u);
  game.run(1);
  game.tap("yes_btn");  // he has read why
  game.run(2);
  EXPECT_FALSE(game.has("yes_btn")) << "there nobody is asked to connect";
}

}  // namespace
