#include "tests/player/PlayerTest.h"

#include <algorithm>
#include <stdexcept>

#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/basic/net/QNetMgr.h"
#include "Classes/game/login/HttpProxy.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/LoginObj.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/socket/wire/Seal.h"
#include "server/Store.h"
#include "server/roles/NewRole.h"
#include "tests/kit/OwnAddress.h"

constexpr double kPatience = 20;  // seconds for an answer, on a busy machine

void PlayerTest::enterGame(const std::function<void(server::Role&)>& change) {
  const std::string name = "Max";
  const server::Settings settings{
      .address = kit::ownAddress(), .httpPort = 0, .roles = m_folder.path() / "roles.db"};
  CCfgLoader().LoadAllCfg();
  server::Role role = server::newRole(1, name);
  if (change) change(role);
  const auto uin = server::Store(settings.roles).add(name, name, role);
  m_server.emplace(settings);
  if (m_server->directory().empty()) throw std::runtime_error(m_server->problem());

  the<HttpProxy>().sendGetDirInfoRqst(m_server->directory());
  the<QNetMgr>().InitNetConnection(the<LoginObj>().getCurSvrInfo().ip, kGamePort);
  LoginProxy& login = the<LoginControl>().getProxy();
  login.sendLoginRqst(R"({"channel":"local","uid":")" + name + R"(","token":"t1"})");
  waitForReply(vmsg::CMD_PLAYER_QUERY_ROLES);
  login.sendRoleLoginRqst(*uin);
  const bool isInCity = game.waitFor([] {
    const BaseScene* const scene = BaseScene::running();
    return scene && scene->getSceneID() == the<UserObj>().info.sceneID;
  });
  if (!isInCity) throw std::runtime_error("no way into the city");
  game.run(1);
  // Answers keep their order: with this one all that the login has asked for are in.
  game.forget();
  m_logRead = 0;
  login.sendHeartBeatRqst();
  waitForReply(vmsg::CMD_HEARTBEAT);
}

void PlayerTest::waitForReply(uint32_t command) {
  const std::string line = "[trace]recv cmd " + std::to_string(command);
  const bool isThere = game.waitFor(
      [&] {
        const auto found = std::find(game.log().begin() + static_cast<ptrdiff_t>(m_logRead),
                                     game.log().end(), line);
        if (found == game.log().end()) return false;
        m_logRead = static_cast<size_t>(found - game.log().begin()) + 1;
        return true;
      },
      kPatience);
  if (!isThere) throw std::runtime_error("no answer to " + std::to_string(command));
  game.run(0.5);
}
