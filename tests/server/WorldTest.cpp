/*
 * Lets tests play against the server's world directly, without sockets. A player's request is
 * serialized and checked as on the wire, handled on the spot, and whatever the world sends back
 * lands in that player's inbox, which heard() and last() read. Time comes from a clock that the
 * fixture owns and moves by hand, with one tick for each move.
 */
#include "tests/server/WorldTest.h"

#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/socket/wire/Seal.h"
#include "engine/app/Random.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "server/roles/NewRole.h"

namespace server {
namespace {

constexpr int64_t kFirstDay = 20'000;  // a Friday in October

}  // namespace

// The world owns the session. The handler captures this player's address, so a player must not
// move; the fixture keeps them in a list for that reason.
Player::Player(World& world) : session(world.enter()), m_world(world) {
  session.send = [this](const Message& message) { m_inbox.push_back(message); };
  session.close = [] {};
}

Message Player::ask(uint32_t command, Request request) {
  if (const std::optional<Reason> reason = refusal(command, std::move(request))) {
    ADD_FAILURE() << "command " << command << " refused: " << static_cast<uint32_t>(*reason);
  }
  return last(command);
}

std::optional<Reason> Player::refusal(uint32_t command, Request request) {
  vmsg::MsgHead& head = *request.mutable_msg_head();
  head.set_msgid(command);
  head.set_uid(uin);
  head.set_act(1);
  head.set_seq(1);
  head.set_msgtype(vmsg::MsgHead::MSG_TYPE_REQUEST);
  // The partial form also lets a test send a request whose required fields are unset.
  const std::string bytes = request.SerializePartialAsString();
  // Emptied before the request is handled, so that the inbox afterwards holds only what this
  // request has caused.
  forget();
  m_world.handle(session, bytes, checkValue(bytes, head.seq()));

  const Message error = last(vmsg::CMD_ERROR);
  if (!error.has_errmsg()) return {};
  return static_cast<Reason>(error.errmsg().errorcode());
}

std::vector<uint32_t> Player::heard() const {
  std::vector<uint32_t> commands;
  for (const Message& message : m_inbox) commands.push_back(message.msg_head().msgid());
  return commands;
}

Message Player::last(uint32_t command) const {
  for (auto message = m_inbox.rbegin(); message != m_inbox.rend(); ++message) {
    if (message->msg_head().msgid() == command) return *message;
  }
  return {};
}

void Player::change(const Change& change) {
  EXPECT_TRUE(m_world.run([&](Turn& turn) { change(turn.roleOf(uin)); }));
}

WorldTest::WorldTest() : m_time(midnightOf(kFirstDay) + kSecondsOfDay / 2) {
  eng::setLogToConsole(false);
  eng::files().start(kit::builtResources(), m_folder.path());
  EXPECT_EQ(CCfgLoader().LoadAllCfg(), 0);
  eng::random().seed(1);
  // The clock reads the fixture's own member, so the destructor has to take it away again.
  setClock([this] { return m_time; });
  restart();
}

Player& WorldTest::logIn(const std::string& account) {
  Player& player = m_players.emplace_back(world());
  player.session.account = account;
  return player;
}

Player& WorldTest::join(const std::string& name, const Change& prepare) {
  Role role = newRole(1, name);
  // Runs before the role is stored, so these changes are no news to anyone.
  if (prepare) prepare(role);
  Player& player = logIn(name);
  player.uin = store().add(name, name, role).value();
  Request login;
  login.mutable_playerrequest()->mutable_rolelogin_rqst()->set_uin(player.uin);
  player.ask(vmsg::CMD_PLAYER_ROLE_LOGIN, login);
  player.forget();
  return player;
}

// Negative seconds set the clock back.
void WorldTest::advance(int64_t seconds) {
  m_time += seconds;
  world().tick();
}

void WorldTest::restart(const std::filesystem::path& file) {
  // Players refer to the world and the world to the store, so they go in this order before the
  // store is replaced.
  m_players.clear();
  m_world.reset();
  m_world.emplace(m_store.emplace(file));
}

// Catches refusals only; any other exception passes through and fails the test.
std::optional<Reason> refusalOf(const std::function<void()>& work) {
  try {
    work();
    return {};
  } catch (const Refusal& refusal) {
    return refusal.reason;
  }
}

}  // namespace server
