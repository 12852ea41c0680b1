/*
 * Sends the login's requests and spreads the answers over the data objects, the panels and
 * GameInf. On the way in, sendLoginRqst leads to OnLogin, which stores the account and asks for
 * its roles; onRoleList then opens the choice of roles or the making of a first one. The
 * constructor ties command ids to handlers, and DoRsp looks at a login's answer before it lets an
 * error beside it count. Requests are filled in while the Request object is in scope, and no
 * separate call sends them.
 */
#include "Classes/game/login/LoginProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ProtoDescCpp/AppID.pb.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/tool/Blocking.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/basic/tool/JsonValue.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/login/EvtLogControl.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/game/login/HttpProxy.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/LoginObj.h"
#include "Classes/game/login/PlayerNews.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/login/view/ChooseRolePanel.h"
#include "Classes/game/login/view/CreateRolePanel.h"
#include "Classes/game/login/view/LoginScreenView.h"
#include "Classes/game/setting/SetSysControl.h"
#include "Classes/platform/ChannelInf.h"
#include "Classes/rules/Errors.h"
#include "Classes/socket/ThisMachine.h"
#include "Classes/socket/wire/Seal.h"
#include "engine/base/Log.h"
#include "engine/files/Json.h"

using eng::log;

namespace {

constexpr int kEventRegister = 10024;

bool isNoRole(const vmsg::CSCommonErrMsg& error) {
  return error.rqstcmdid() == vmsg::CMD_LOGIN && error.errorcode() == rules::kErrorNoRole;
}

// Reached in two ways: by an empty role list, and by the login error that says there is no role.
// The list is cleared so that no earlier roles remain in it.
void createFirstRole() {
  the<LoginControl>().getLoginScreenView().closeLoading();
  the<LoginObj>().getRoleInfoList().clear();
  the<LoginControl>().getCreateRolePanel().open();
}

void onHeartBeat(uint32_t serverTime) {
  the<Global>().setSvrTime(serverTime);
  log("heart beat svr_time %u", the<Global>().getSvrTime());
}

void onRoleList(const vmsg::CSQueryRoleLstRsp& reply) {
  if (reply.rolelst().empty()) {
    the<EvtLogControl>().logTDAppReg(the<UserObj>().info.uid);
    return createFirstRole();
  }
  the<LoginObj>().getRoleInfoList().assign(reply.rolelst().begin(), reply.rolelst().end());
  ChooseRolePanel& panel = the<LoginControl>().getChooseRolePanel();
  panel.open();
  panel.updateUI();
  the<LoginControl>().getLoginScreenView().closeLoading();
}

void onOtherPlayer(const vmsg::CSOtherPlayerInfoRsp& reply) {
  the<LoginObj>().setOtherPlayerInfo(reply.playerinfo());
  the<LoginObj>().setOtherPlayerDetailInfo(reply.detailinfo());
  the<BagControl>().updateOtherRoleInfo();
}

// The list has commas between its entries.
bool isListed(const std::string& list, const std::string& entry) {
  // An entry with a comma could match across two neighbours, and an empty one would match the ",,"
  // that an empty list turns into.
  const bool isEntry = !entry.empty() && entry.find(',') == entry.npos;
  // The added commas make whole entries match: "345" is found in ",12,345," while "34" is not, for
  // want of ",34,".
  return isEntry && ("," + list + ",").find("," + entry + ",") != list.npos;
}

// 0 when the answer is dealt with, which a player who may not enter now is as well.
int OnLogin(const vmsg::CSPlayerLoginRsp& reply) {
  const std::string& text = reply.logininfo();
  log("[trace]LoginProxy::OnLogin,answer of %zu bytes", text.size());
  const rapidjson::Document answer = eng::json::parse(text);
  if (answer.HasParseError()) {
    log("[error]LoginProxy::OnLogin,json parse error %s", eng::json::problem(answer));
    return 0;
  }

  UserInfo& user = the<UserObj>().info;
  try {
    // The code comes first, because a refused login may carry no loginInfo; the caller then gets
    // that code instead of the -1 for a missing field.
    if (const int code = GetJsonValue<int>(answer, "code"); code != 0) return code;
    const auto& login = GetJsonValue<const rapidjson::Value&>(answer, "loginInfo");
    user.uid = GetJsonValue<const char*>(login, "uid");
    user.token = GetJsonValue<const char*>(login, "token");
  } catch (const JsonException& fault) {
    log("Fail to parse login rsp json %s", fault.what());
    return -1;
  }

  const DirSvrInfo& service = the<LoginObj>().getDirSvrInfo();
  // Needs the uid read above. While the service is stopped, a player outside the list sees the
  // notification, and no role list is asked for.
  if (service.isStop && !isListed(service.whitelist, user.uid)) {
    the<CommonDialog>().show(service.notification);
    return 0;
  }
  ChannelInf::onLoginRsp(text);
  ChannelInf::showToolbar(true);
  the<LoginControl>().getProxy().sendQueryRoleListRqst();
  // takeLogin has closed the earlier wait, so this opens a new one for the role list; onRoleList
  // and createFirstRole end it.
  BasePanel::showLoading({&the<GameInf>(), &GameInf::showHttpFail});
  return 0;
}

// These need the header: it carries the login's answer, and names the role. Only a failed login
// ends there; one that worked may bring more, as that there is no role yet.
bool takeLogin(const QBaseProxy::Envelope& reply) {
  if (!reply.msg_head().has_loginrsp()) return false;
  BasePanel::closeLoading();  // whoever gets on waits anew
  const int result = OnLogin(reply.msg_head().loginrsp());
  if (result != 0) log("[trace]LoginProxy::DoRsp, login fail, OnLogin ret %d", result);
  return result != 0;
}
bool takeRoleLogin(const QBaseProxy::Envelope& reply) {
  if (!reply.playerrespond().has_rolelogin_rsp()) return false;
  news::roleLoggedIn(static_cast<uint32_t>(reply.msg_head().uid()));
  return true;
}
// A server that knows what it has done for whoever lost his link says so by a type that no plain
// answer has.
bool takeQuickLogin(const QBaseProxy::Envelope& reply) {
  if (!reply.playerrespond().has_quicklogin_rsp()) return false;
  // Kept even when no attempt is pending and doQuickLoginSuccess returns at once:
  // sendQuickLoginRqst needs the newest key at the next lost link.
  the<UserObj>().setQuickLoginKey(reply.playerrespond().quicklogin_rsp().quickkey());
  the<GameInf>().doQuickLoginSuccess(reply.msg_head().msgtype() == vmsg::MsgHead::MSG_TYPE_NOTIFY);
  return true;
}
bool takeRoleLogout(const QBaseProxy::Envelope& reply) {
  if (!reply.playerrespond().has_rolelogout_rsp()) return false;
  log("[trace]role logout uin=>%u", static_cast<uint32_t>(reply.msg_head().uid()));
  return true;
}
bool takeRegistration(const QBaseProxy::Envelope& reply) {
  if (!reply.playerrespond().has_regplayerinfo_rsp()) return false;
  news::roleCreated(reply.playerrespond().regplayerinfo_rsp(),
                    static_cast<uint32_t>(reply.msg_head().uid()));
  return true;
}
// The bare header says that they are stored.
bool takeSettings(const QBaseProxy::Envelope& reply) {
  // An answer with a player or gold part is not taken here, even under this command id.
  const bool isBare = !reply.has_playerrespond() && !reply.has_goldrespond();
  if (reply.msg_head().msgid() != vmsg::CMD_PLAYER_SET_SETTINGS || !isBare) return false;
  the<SetSysControl>().doSetRsp();
  return true;
}

}  // namespace

LoginProxy::LoginProxy() {
  // REPLY names the command, the two steps to the field, and the handler that gets that field. The
  // take functions get the whole envelope and say by their result whether they are done with it.
  listen({
      {vmsg::CMD_LOGIN, takeLogin},
      REPLY(vmsg::CMD_HEARTBEAT, heartbeatrsp, svrtime, onHeartBeat),
      REPLY(vmsg::CMD_PLAYER_QUERY_ROLES, playerrespond, rolelst_rsp, onRoleList),
      {vmsg::CMD_PLAYER_REGISTER, takeRegistration},
      {vmsg::CMD_PLAYER_ROLE_LOGIN, takeRoleLogin},
      {vmsg::CMD_PLAYER_ROLE_LOGOUT, takeRoleLogout},
      REPLY(vmsg::CMD_PLAYER_QUERY, playerrespond, queryplayerinfo_rsp, news::player),
      REPLY(vmsg::CMD_PLAYER_COIN_NOTIFY, playerrespond, playercoinnotify, news::coin),
      REPLY(vmsg::CMD_PLAYER_QUERY_DETAIL, playerrespond, querydetailinfo_rsp, news::detail),
      REPLY(vmsg::CMD_PLAYER_LEVEL_UP_NOTIFY, playerrespond, playerlvup_rsp, news::levelAndExp),
      REPLY(vmsg::CMD_PLAYER_QUERY_OTHER, playerrespond, queryotherplayer_rsp, onOtherPlayer),
      REPLY(vmsg::CMD_PLAYER_FIGHT_POWER_NOTIFY, playerrespond, fightpower_notify,
            news::fightPower),
      {vmsg::CMD_PLAYER_QUICK_LOGIN, takeQuickLogin},
      REPLY(vmsg::CMD_PLAYER_SIGN_IN, playerrespond, dailyreg_rsp, news::signedIn),
      REPLY(vmsg::CMD_GOLD_QUERY, goldrespond, querygoldrsp, news::gold),
      REPLY(vmsg::CMD_GOLD_NOTIFY, goldrespond, goldnotify, news::gold),
      {vmsg::CMD_PLAYER_SET_SETTINGS, takeSettings},
  });
}

// --- Requests

// One on this machine answers at once: there the wait would only flash.
void LoginProxy::sendGetSvrListHttpRqst(const std::string& directoryURL) {
  if (isOnThisMachine(directoryURL)) return the<HttpProxy>().sendGetDirInfoRqst(directoryURL);
  // Read before showLoading, after which the answer would be yes in either case. A wait that was
  // there before belongs to someone else and is left open at the end.
  const bool waitsAnyway = BasePanel::getIsInLoading();
  BasePanel::showLoading();
  // The lambda copies the URL, as it may run when the caller's string is gone. If the wait has
  // been closed by then, it starts over, this time with waitsAnyway false, and so shows a wait of
  // its own and closes it.
  doBlocking({this, [this, directoryURL, waitsAnyway] {
                // The account service's answer has ended the wait before anybody saw it.
                if (!BasePanel::getIsInLoading()) return sendGetSvrListHttpRqst(directoryURL);
                the<HttpProxy>().sendGetDirInfoRqst(directoryURL);
                if (!waitsAnyway) BasePanel::closeLoading();
              }});
}

void LoginProxy::sendLoginRqst(const std::string& loginInfo) {
  const int zone = the<LoginObj>().getCurSvrInfo().zoneID;
  // Goes into the request and into the signature; both must use the same reading of the clock to
  // agree.
  const auto now = static_cast<uint32_t>(TimeEx::getTimeVal());

  // No role is chosen yet, so uin is 0. The sequence number is set by hand to 1 below, with
  // advanceSeq off.
  Request rqst = request(vmsg::CMD_LOGIN, {.uin = 0, .advanceSeq = false});
  vmsg::MsgHead& head = *rqst->mutable_msg_head();
  head.set_seq(1);
  head.set_appid(APP_ID_LOGIN);
  vmsg::CSPlayerLoginRqst& login = *head.mutable_loginrqst();
  login.set_logininfo(loginInfo);
  login.set_zoneid(zone);
  login.set_time(now);
  login.set_sign(loginSign(now));
  log("[trace]LoginProxy::sendLoginRqst,zone id %d", zone);
}

void LoginProxy::sendQueryRoleListRqst() { request(vmsg::CMD_PLAYER_QUERY_ROLES, {.uin = 0}); }

void LoginProxy::sendRegisterRqst(uint32_t playerID, const std::string& nick) {
  // Registration, role login and quick login ask for resetSeq; the other requests here leave it at
  // its default.
  Request rqst = request(vmsg::CMD_PLAYER_REGISTER, {.uin = 0, .resetSeq = true});
  auto& role = *rqst->mutable_playerrequest()->mutable_regplayerinfo_rqst();
  role.set_playerid(playerID);
  role.set_nick(nick);
  the<EvtLogControl>().log(kEventRegister, 0);
}

void LoginProxy::sendRoleLoginRqst(uint32_t uin) {
  log("LoginProxy::sendRoleLoginRqst,uin=%u", uin);
  Request rqst = request(vmsg::CMD_PLAYER_ROLE_LOGIN, {.uin = uin, .resetSeq = true});
  rqst->mutable_playerrequest()->mutable_rolelogin_rqst()->set_uin(uin);
}

void LoginProxy::sendRoleLogoutRqst(uint32_t uin) {
  request(vmsg::CMD_PLAYER_ROLE_LOGOUT)
      ->mutable_playerrequest()
      ->mutable_rolelogout_rqst()
      ->set_uin(uin);
}

void LoginProxy::sendQuickLoginRqst(bool needBroadcast) {
  log("[trace]LoginProxy::sendQuickLoginRqst,need osd ? %d", needBroadcast);
  const UserObj& user = the<UserObj>();
  Request rqst = request(vmsg::CMD_PLAYER_QUICK_LOGIN,
                         {.uin = user.info.uin, .resetSeq = true, .advanceSeq = false});
  rqst->mutable_msg_head()->set_quickloginkey(user.getQuickLoginKey());
  rqst->mutable_playerrequest()->mutable_quicklogin_rqst()->set_needosdcast(needBroadcast);
}

void LoginProxy::sendHeartBeatRqst() {
  // Setting the reserved field puts the heartbeat part into the message, which would otherwise
  // lack it. The server's time comes back through onHeartBeat.
  request(vmsg::CMD_HEARTBEAT, {.uin = the<UserObj>().info.uin, .advanceSeq = false})
      ->mutable_heartbeatrqst()
      ->set_reserved(0);
}

void LoginProxy::sendQueryPlayerInfoRqst(uint32_t uin) {
  request(vmsg::CMD_PLAYER_QUERY, {.uin = uin});
}

void LoginProxy::sendQueryPlayerDetailInfoRqst() { request(vmsg::CMD_PLAYER_QUERY_DETAIL); }

void LoginProxy::sendQueryGoldInfoRqst() { request(vmsg::CMD_GOLD_QUERY); }

void LoginProxy::sendQueryOtherPlayerInfoRqst(uint64_t uin) {
  request(vmsg::CMD_PLAYER_QUERY_OTHER)->mutable_playerrequest()->set_queryotherplayerrqst(uin);
}

void LoginProxy::sendSetSettingParamRqst(const std::string& settings) {
  request(vmsg::CMD_PLAYER_SET_SETTINGS)
      ->mutable_playerrequest()
      ->mutable_setsettingparam_rqst()
      ->set_settingparam(settings);
}

void LoginProxy::sendDailySignInRqst() { request(vmsg::CMD_PLAYER_SIGN_IN); }

void LoginProxy::sendUmengDeviceTokenRqst() {
  const std::string token = the<GameInf>().getUmengDeviceToken();
  // Tested before request is called, since a request once made goes out, as the bare calls above
  // show.
  if (token.empty()) return;
  request(vmsg::CMD_DEVICE_TOKEN_REPORT)->mutable_devicetokenreport()->set_token(token);
}

// --- Replies

void LoginProxy::DoRsp(const Envelope& reply) {
  const UserInfo& user = the<UserObj>().info;
  // A copy taken before the handlers run, whereas user is a reference and shows their changes.
  // Going from 0 to 5 sets off onLoginPlayerInfoInited below; going from 5 to 6 does not.
  const bool knewWarMap = user.newestWarMapID != 0;
  // A login's answer may have an error beside it, such as "no role yet": the answer counts first.
  if (reply.has_errmsg() && takeLogin(reply)) return;
  QBaseProxy::DoRsp(reply);
  if (!knewWarMap && user.newestWarMapID != 0) the<Global>().onLoginPlayerInfoInited();
}

void LoginProxy::fault(const vmsg::CSCommonErrMsg& error) {
  // The tests are not exclusive: the first needs command and code, the next two look at the
  // command alone, and the last at the code alone. One error can therefore set off more than one
  // step.
  if (isNoRole(error)) createFirstRole();
  if (error.rqstcmdid() == vmsg::CMD_PLAYER_REGISTER)
    the<LoginControl>().getCreateRolePanel().showTip();
  if (error.rqstcmdid() == vmsg::CMD_PLAYER_QUICK_LOGIN)
    the<GameInf>().doQuickLoginFail(QNetMgr::reasonOf(error));
  // Counts for whichever command brought it, and unlike doQuickLoginFail it does not ask whether
  // an attempt is pending: a running game ends too.
  if (error.errorcode() == rules::kErrorPlayedElsewhere)
    the<GameInf>().giveUp(QNetMgr::reasonOf(error));
}
