#pragma once
// A player in the city, with a local server of the test's own: for tests that play a feature.
//
//   class MailTest : public PlayerTest {};
//
//   TEST_F(MailTest, TheFirstMailBringsCoins) {
//     enterGame([](server::Role& role) { role.mutable_player()->set_level(20); });
//     the<MailControl>().getMailUIPanel().open();
//     waitForReply(vmsg::CMD_MAIL_QUERY);
//     game.tap("get_all_btn");

#include <functional>
#include <optional>

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "server/Role.pb.h"
#include "server/process/ServerProcess.h"
#include "tests/basic/Stage.h"

class PlayerTest : public Stage {
protected:
  // The role is a new one, and what the test makes of it. What goes wrong here or below ends the
  // test.
  void enterGame(const std::function<void(server::Role&)>& change = {});

  // Until the answer is handled, and then a moment more: panels turn in, lists lay themselves out.
  // Each answer is waited for once.
  void waitForReply(uint32_t command);

private:
  const kit::TemporaryFolder m_folder;
  std::optional<server::ServerProcess> m_server;
  size_t m_logRead = 0;
};
