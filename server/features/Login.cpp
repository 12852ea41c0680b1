// From the account to a role: the login, the account's roles, a new role, and the way back in after
// a lost link.
#include <openssl/rand.h>
#include <openssl/sha.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <algorithm>

#include "Classes/rules/Limits.h"
#include "Classes/socket/wire/Seal.h"
#include "engine/files/Json.h"
#include "server/Feature.h"
#include "server/Lists.h"
#include "server/Texts.h"
#include "server/World.h"
#include "server/roles/NewRole.h"
#include "server/roles/Profile.h"

namespace server {
namespace {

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
  require(head.has_loginrqst() && login.sign() == loginSign(login.time()), Reason::LOG_IN_AGAIN);
  const rapidjson::Document info = eng::json::parse(login.logininfo());
  require(!info.HasParseError() && info.IsObject(), Reason::LOG_IN_AGAIN);

  leaveRole(call, call.session);
  call.session.account = eng::json::text(info, "uid", kLocalAccount);
  call.reply().mutable_msg_head()->mutable_loginrsp()->set_logininfo(
      loginAnswer(call.session.account, eng::json::text(info, "token", kLocalToken)));
}

// A damaged role keeps its row and its place. The player is told, and may play the others.
void queryRoles(Call& call) {
  auto& list = *call.reply().mutable_playerrespond()->mutable_rolelst_rsp();
  const std::vector<uint32_t> own = call.store().rolesOf(call.session.account);
  for (const uint32_t uin : own) {
    const Role* const role = call.findRole(uin);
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
  if (list.rolelst_size() == std::ssize(own)) return;
  require(!list.rolelst().empty(), Reason::DAMAGED);  // an empty list would ask for a new role
  showError(vmsg::CMD_PLAYER_QUERY_ROLES, Reason::DAMAGED, call.notice(vmsg::CMD_ERROR));
}

std::string digestOf(uint64_t key) {
  std::string digest(SHA256_DIGEST_LENGTH, '\0');
  SHA256(reinterpret_cast<const unsigned char*>(&key), sizeof key,
         reinterpret_cast<unsigned char*>(digest.data()));
  return digest;
}

// The session plays this role from now on. A client that played it until now is told, and leaves.
void play(Call& call, uint32_t uin) {
  Role& role = call.roleOf(uin);
  uint64_t key = 0;
  require(RAND_bytes(reinterpret_cast<unsigned char*>(&key), sizeof key) == 1);
  role.set_quick_login_digest(digestOf(key));
  role.set_last_seen(now());

  call.guardMemory();  // a client keeps its role until another one has it
  leaveRole(call, call.session);
  if (Session* const other = call.sessionOf(uin)) {
    showError(vmsg::CMD_PLAYER_ROLE_LOGIN, Reason::PLAYED_ELSEWHERE,
              call.noticeTo(uin, vmsg::CMD_ERROR));
    leaveRole(call, *other);
  }
  call.session.uin = uin;
  call.session.quickLoginKey = key;
}

void registerRole(Call& call) {
  const auto& wish = call.request.playerrequest().regplayerinfo_rqst();
  const std::string& name = wish.nick();
  const std::string& account = call.session.account;
  require(isFitName(name) && name.find(' ') == std::string::npos, Reason::NAME_UNFIT);
  require(call.store().rolesOf(account).size() < rules::kRolesOfAccount, Reason::TOO_MANY_ROLES);
  const auto uin = call.store().add(account, name, newRole(wish.playerid(), name));
  require(uin.has_value(), Reason::NAME_TAKEN);

  play(call, *uin);
  vmsg::CSPlayerInfo player = playerInfo(call.role());
  player.set_quickloginkey(call.session.quickLoginKey);
  *call.reply().mutable_playerrespond()->mutable_regplayerinfo_rsp()->mutable_playerinfo() = player;
}

void loginRole(Call& call) {
  const auto uin = static_cast<uint32_t>(call.request.playerrequest().rolelogin_rqst().uin());
  require(has(call.store().rolesOf(call.session.account), uin), Reason::NO_ROLE);

  play(call, uin);
  call.reply().mutable_playerrespond()->mutable_rolelogin_rsp()->set_retcode(0);
}

void loginQuickly(Call& call) {
  const vmsg::MsgHead& head = call.request.msg_head();
  const auto uin = static_cast<uint32_t>(head.uid());
  const std::optional<Role> role = call.store().load(uin);
  require(role && role->quick_login_digest() == digestOf(head.quickloginkey()),
          Reason::LOG_IN_AGAIN);

  play(call, uin);
  call.session.account = call.store().accountOf(uin);
  call.repeatPushes();
  call.reply().mutable_playerrespond()->mutable_quicklogin_rsp()->set_quickkey(
      call.session.quickLoginKey);
  // Tells the client that it may repeat what it has not heard of: there are receipts.
  call.reply().mutable_msg_head()->set_msgtype(vmsg::MsgHead::MSG_TYPE_NOTIFY);
}

void beat(Call& call) {
  call.reply().mutable_heartbeatrsp()->set_svrtime(static_cast<uint32_t>(now()));
}

constexpr Command kCommands[] = {
    {vmsg::CMD_LOGIN, loginAccount, Needs::NOTHING},
    {vmsg::CMD_PLAYER_QUERY_ROLES, queryRoles, Needs::ACCOUNT},
    {vmsg::CMD_PLAYER_REGISTER, registerRole, Needs::ACCOUNT},
    {vmsg::CMD_PLAYER_ROLE_LOGIN, loginRole, Needs::ACCOUNT},
    {vmsg::CMD_PLAYER_QUICK_LOGIN, loginQuickly, Needs::NOTHING},
    {vmsg::CMD_HEARTBEAT, beat, Needs::NOTHING},
};

}  // namespace

Feature loginFeature() { return {.commands = kCommands}; }

}  // namespace server
