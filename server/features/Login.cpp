// From the account to a role: the login, the account's roles, a new role, and the way back in after
// a lost link.
#include <openssl/rand.h>
#include <openssl/sha.h>
#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <algorithm>
#include "server/Clock.h"

#include "Classes/socket/wire/Seal.h"
#include "engine/files/Json.h"
#include "server/World.h"
#include "server/features/Features.h"
#include "server/roles/NewRole.h"
#include "server/roles/Profile.h"

namespace server {
namespace {

constexpr size_t kMostRoles = 3;  // the client has places for no more
constexpr size_t kLongestName = 22;

// The account that a client without a channel plays with.
constexpr char kLocalAccount[] = "u1";
constexpr char kLocalToken[] = "t1";

std::string loginAnswer(const std::string& account, const std::string& token) {
  rapidjson::StringBuffer text;
  rapidjson::Writer<rapidjson::StringBuffer> json(text);
  json.StartObject();
  json.Key("code");
  json.Int(0);
  json.Key("loginInfo");
  json.StartObject();
  json.Key("uid");
  json.String(account.c_str());
  json.Key("token");
  json.String(token.c_str());
  json.EndObject();
  json.EndObject();
  return text.GetString();
}

void loginAccount(Call& call) {
  const vmsg::MsgHead& head = call.request.msg_head();
  const vmsg::CSPlayerLoginRqst& login = head.loginrqst();
  if (!head.has_loginrqst() || login.sign() != loginSign(login.time())) {
    throw Refusal{Reason::LOG_IN_AGAIN};
  }
  rapidjson::Document info;
  // Iterative: a text of many open brackets must not exhaust the stack.
  info.Parse<rapidjson::kParseIterativeFlag>(login.logininfo().c_str());
  if (info.HasParseError() || !info.IsObject()) throw Refusal{Reason::LOG_IN_AGAIN};

  leaveScene(call.world, call.session);
  call.session.uin = 0;
  call.session.account = eng::json::text(info, "uid", kLocalAccount);
  call.reply().mutable_msg_head()->mutable_loginrsp()->set_logininfo(
      loginAnswer(call.session.account, eng::json::text(info, "token", kLocalToken)));
}

void queryRoles(Call& call) {
  auto& list = *call.reply().mutable_playerrespond()->mutable_rolelst_rsp();
  for (const uint32_t uin : call.world.store().rolesOf(call.session.account)) {
    const std::optional<Role> role = call.world.store().load(uin);
    if (!role) continue;
    const vmsg::CSPlayerInfo& player = role->player();
    vmsg::CSPlayerRoleInfo& info = *list.add_rolelst();
    info.set_uin(uin);
    info.set_showid(player.showid());
    info.set_nick(player.nick());
    info.set_level(player.level());
    info.set_exp(player.exp());
    info.set_weaponcfgid(player.weaponcfgid());
  }
}

std::string digestOf(uint64_t key) {
  std::string digest(SHA256_DIGEST_LENGTH, '\0');
  SHA256(reinterpret_cast<const unsigned char*>(&key), sizeof key,
         reinterpret_cast<unsigned char*>(digest.data()));
  return digest;
}

// The session plays this role from now on. A client that played it until now is cut off.
void play(Call& call, uint32_t uin) {
  for (Session& other : call.world.sessions()) {
    if (&other != &call.session && other.uin == uin) other.close();
  }
  leaveScene(call.world, call.session);

  uint64_t key = 0;
  if (RAND_bytes(reinterpret_cast<unsigned char*>(&key), sizeof key) != 1) {
    throw Refusal{Reason::FAILED};
  }
  call.session.uin = uin;
  call.session.quickLoginKey = key;
  call.role().set_quick_login_digest(digestOf(key));
}

bool isFit(const std::string& name) {
  const auto isBlankOrControl = [](unsigned char c) { return c <= ' ' || c == 0x7F; };
  return !name.empty() && name.size() <= kLongestName &&
         std::ranges::none_of(name, isBlankOrControl);
}

void registerRole(Call& call) {
  const auto& wish = call.request.playerrequest().regplayerinfo_rqst();
  Store& store = call.world.store();
  if (!isFit(wish.nick())) throw Refusal{Reason::NAME_UNFIT};
  if (store.rolesOf(call.session.account).size() >= kMostRoles) {
    throw Refusal{Reason::TOO_MANY_ROLES};
  }
  const std::optional<uint32_t> uin =
      store.add(call.session.account, wish.nick(), newRole(wish.playerid(), wish.nick()));
  if (!uin) throw Refusal{Reason::NAME_TAKEN};

  play(call, *uin);
  vmsg::CSPlayerInfo player = playerInfo(*uin, call.role());
  player.set_quickloginkey(call.session.quickLoginKey);
  *call.reply().mutable_playerrespond()->mutable_regplayerinfo_rsp()->mutable_playerinfo() = player;
}

void loginRole(Call& call) {
  const auto uin = static_cast<uint32_t>(call.request.playerrequest().rolelogin_rqst().uin());
  const std::vector<uint32_t> own = call.world.store().rolesOf(call.session.account);
  if (!std::ranges::count(own, uin)) throw Refusal{Reason::NO_ROLE};

  play(call, uin);
  call.reply().mutable_playerrespond()->mutable_rolelogin_rsp()->set_retcode(0);
}

void logoutRole(Call& call) {
  leaveScene(call.world, call.session);
  call.session.uin = 0;
  call.reply().mutable_playerrespond()->mutable_rolelogout_rsp()->set_retcode(0);
}

void loginQuickly(Call& call) {
  const vmsg::MsgHead& head = call.request.msg_head();
  const auto uin = static_cast<uint32_t>(head.uid());
  const std::optional<Role> role = call.world.store().load(uin);
  if (!role || role->quick_login_digest() != digestOf(head.quickloginkey())) {
    throw Refusal{Reason::LOG_IN_AGAIN};
  }
  play(call, uin);
  call.session.account = call.world.store().accountOf(uin);
  // The client goes on where it was, without entering anew.
  call.session.scene = role->player().sceneid();
  call.reply().mutable_playerrespond()->mutable_quicklogin_rsp()->set_quickkey(
      call.session.quickLoginKey);
}

void beat(Call& call) {
  call.reply().mutable_heartbeatrsp()->set_svrtime(static_cast<uint32_t>(now()));
}

constexpr Command kCommands[] = {
    {vmsg::CMD_LOGIN, loginAccount, Needs::NOTHING},
    {vmsg::CMD_PLAYER_QUERY_ROLES, queryRoles, Needs::ACCOUNT},
    {vmsg::CMD_PLAYER_REGISTER, registerRole, Needs::ACCOUNT},
    {vmsg::CMD_PLAYER_ROLE_LOGIN, loginRole, Needs::ACCOUNT},
    {vmsg::CMD_PLAYER_ROLE_LOGOUT, logoutRole},
    {vmsg::CMD_PLAYER_QUICK_LOGIN, loginQuickly, Needs::NOTHING},
    {vmsg::CMD_HEARTBEAT, beat, Needs::NOTHING},
};

}  // namespace

Feature loginCommands() { return kCommands; }

}  // namespace server
