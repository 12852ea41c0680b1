/*
 * Handles what the channel's service answers: login, account switch, logout and purchase. A
 * successful login ends in finishLogin, which keeps the service's text in m_strSDKLoginInfo;
 * doGameLogin later passes that text to the login screen, or asks the service to log in when there
 * is none. takeChannel records which channel the player came through. Purchase answers only end or
 * repeat the payment and tell the player, and the publisher's login goes straight to the login
 * screen without the stored text.
 */
#include "Classes/platform/ChannelInfoCallback.h"

#include <optional>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/login/EvtLogControl.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/login/view/KalvineLoginPanel.h"
#include "Classes/game/login/view/LoginScreenView.h"
#include "Classes/game/pay/UserGoldControl.h"
#include "Classes/platform/ChannelInf.h"
#include "engine/base/Log.h"
#include "engine/files/Json.h"
#include "engine/graphics/Texture.h"

using eng::log;
namespace json = eng::json;

namespace {

// A store that other channels stand behind: it names the real one, and who the player is there.
constexpr char kStoreOfChannels[] = "vk52";

// Logged for each login answer, good or bad, with the outcome beside it.
constexpr int kLoginAnswered = 10013;

enum LoginCode { CHOOSE_ACCOUNT = 25 };
// The first value comes from ChannelInf.cpp, which sends it for a logout; the second is sent by
// afterAccountSwitch itself.
enum LogoutCode { LOGGED_OUT = 200, SWITCHING_ACCOUNT = 203 };
enum BuyCode { BUY_CANCELLED = 11, BUY_ABANDONED = 12, BUY_FAILED = 13, BUY_ORDER_AGAIN = 16 };
enum Texts { TEXT_BUY_FAILED = 1115, TEXT_BUY_CANCELLED = 1116 };

// Nothing when it is no JSON. What it says stays out of the log: it lets people in.
std::optional<rapidjson::Document> parse(const char* caller, const std::string& text) {
  rapidjson::Document document = json::parse(text);
  // A rapidjson document can be moved but not copied; the return moves the local one into the
  // optional.
  if (!document.HasParseError()) return document;
  log("[error]%s,json parse error [%s]", caller, json::problem(document));
  return {};
}

// A missing key and a value of another type both give false, so callers may treat them alike.
bool hasText(const json::Value& object, const char* key) {
  const json::Value* const value = json::find(object, key);
  return value && value->IsString();
}

}  // namespace

// --- What the game asks

void ChannelInfoCallback::doGameLogin() {
  log("[trace]ChannelInfoCallback::doGameLogin");
  // Text kept from an earlier login or account switch is used again without asking the service.
  // After resetSDKLoginInfo the service is asked.
  if (!m_strSDKLoginInfo.empty())
    return the<LoginControl>().getLoginScreenView().onLoginInfoDone(m_strSDKLoginInfo);

  ChannelInf::Login();
}

void ChannelInfoCallback::resetSDKLoginInfo() {
  log("[trace]ChannelInfoCallback::resetSDKLoginInfo");
  m_strSDKLoginInfo.clear();
}

bool ChannelInfoCallback::isPlatformEdition() { return ChannelInf::GetChannelName() == "lumotovi"; }

// --- The account

void ChannelInfoCallback::onInited(int result, bool isDebug) {
  log("[trace]ChannelInfoCallback::onInited,ret=[%d],isDebug=%d", result, isDebug);
}

void ChannelInfoCallback::onLogin(int code, const std::string& info) {
  // Cleared before anything is checked, so a failed answer leaves no old login for doGameLogin to
  // use. Only finishLogin fills it again.
  m_strSDKLoginInfo.clear();
  log("[trace]ChannelInfoCallback::onLogin, code=[%d]", code);
  the<EvtLogControl>().log(kLoginAnswered, code);
  // Not a finished login: the platform edition opens its own login panel for the choice, and other
  // editions do nothing more with this code.
  if (code == CHOOSE_ACCOUNT) {
    if (!isPlatformEdition()) return;
    BasePanel::closeLoading();
    the<LoginControl>().getKalvineLoginPanel().open();
    return eng::textures().reloadAll();
  }
  if (info.empty()) {
    log("[error]ChannelInfoCallback::onLogin, info is null!");
    return BasePanel::closeLoading();
  }
  log("[trace]ChannelInfoCallback::onLogin, info has come");
  // Text that is no JSON, or names no channel, does not stop the login: the channel stays as it
  // was, and finishLogin still gets the text and the code.
  if (const auto channel = parse("ChannelInfoCallback::onLogin", info)) {
    if (hasText(*channel, "channel"))
      takeChannel(*channel, json::text(*channel, "channel") == kStoreOfChannels);
    else
      log("[trace]ChannelInfoCallback::onLogin channel is not found!");
  }
  finishLogin("ChannelInfoCallback::onLogin", code, info);
}

void ChannelInfoCallback::preAccountSwitch() {
  log("[trace]ChannelInfoCallback::preAccountSwitch");
}

// A store of channels does not name itself here: only it sends "others" and "token".
void ChannelInfoCallback::afterAccountSwitch(int code, const std::string& info) {
  log("[trace]ChannelInfoCallback::afterAccountSwitch, code=[%d]", code);
  // The old account is left first. This also sets m_bIsExitLumoTovi in the platform edition, which
  // is why the reset at the end has to come after it.
  onSDKLogout(SWITCHING_ACCOUNT);
  if (const auto channel = parse("ChannelInfoCallback::afterAccountSwitch", info)) {
    const bool isStoreOfChannels = hasText(*channel, "others") && hasText(*channel, "token");
    if (isStoreOfChannels || hasText(*channel, "channel")) takeChannel(*channel, isStoreOfChannels);
  }
  finishLogin("ChannelInfoCallback::afterAccountSwitch", code, info);
  if (code == 0) resetIsExitLumoTovi();  // he has chosen: the title need not ask him
}

// From a store of channels, "others" gives the channel's name and "token" the player's uid; from a
// plain channel only "channel" is read and the uid stays untouched. The uid is set before
// doAfterSDKInited, so that call already finds it.
void ChannelInfoCallback::takeChannel(const json::Value& info, bool isStoreOfChannels) {
  m_bIsAnySdk = isStoreOfChannels;
  m_stChannelName = json::text(info, isStoreOfChannels ? "others" : "channel");
  if (!isStoreOfChannels) return;
  the<UserObj>().info.uid = json::text(info, "token");
  the<LoginControl>().doAfterSDKInited();
}

void ChannelInfoCallback::finishLogin(const char* caller, int code, const std::string& info) {
  BasePanel::closeLoading();
  // Any code but 0 ends here: the loading sign is gone, but the login panel is not closed and
  // nothing is stored.
  if (code != 0) return log("[error]%s, Fail to login %d", caller, code);
  m_strSDKLoginInfo = info;
  the<LoginControl>().getKalvineLoginPanel().close();
  eng::textures().reloadAll();  // the service's own screens may have cost the game its pictures
}

void ChannelInfoCallback::onSDKLogout(int code) {
  log("[trace]ChannelInfoCallback::onSDKLogout,ret %d", code);
  CommonDialog::closeLoading();
  // Another code, such as 201, only removes the loading sign; the player stays in the game.
  if (code != LOGGED_OUT && code != SWITCHING_ACCOUNT) return;
  // Set before onClickClose, so whatever that starts already sees the new value.
  m_bIsExitLumoTovi = isPlatformEdition();
  the<GameInf>().onClickClose();
}

void ChannelInfoCallback::onSDKExit(int code) {
  log("[trace]ChannelInfoCallback::onSDKExit,ret %d", code);
  the<GameInf>().doSDKExit(code);
}

// --- The purchase. The goods come from the game server.

void ChannelInfoCallback::onBuyCallback(int code) {
  log("[trace]ChannelInfoCallback::onBuyCallback,code [%d]", code);
  // Returns before endPayment, so the payment counts as still running while the purchase is sent
  // again.
  if (code == BUY_ORDER_AGAIN) {
    log("[trace]ChannelInfoCallback::onBuyCallback, need re send buy rqst");
    return the<UserGoldControl>().doReSendBuy();
  }
  // From here on the payment is over, whatever the code. 13 shows text 1115, 11 and 12 show 1116,
  // and every remaining code, 0 among them, closes the offers without a message.
  the<UserGoldControl>().endPayment();
  if (code == BUY_FAILED) return the<CommonDialog>().show(TextStr(TEXT_BUY_FAILED));
  if (code == BUY_CANCELLED || code == BUY_ABANDONED)
    return the<CommonDialog>().show(TextStr(TEXT_BUY_CANCELLED));
  UIBoxLayer::closeOffers();
}

// Only logged: no state depends on this answer.
void ChannelInfoCallback::onChargeCallback(int code) {
  log("[trace]ChannelInfoCallback::onChargeCallback,pay callback [%d]", code);
}

// --- The publisher's service

void ChannelInfoCallback::onZelkSDKLogin(bool isSuccess, const std::string& info) {
  log("[trace]ChannelInfoCallback::onZelkSDKLogin,isSuccess=[%d]", isSuccess);
  // The outcome is logged as 1 for success and 0 for failure, whereas onLogin logs a code in which
  // 0 means success.
  the<EvtLogControl>().log(kLoginAnswered, isSuccess);
  BasePanel::closeLoading();
  if (!isSuccess) return log("Fail to login");
  the<LoginControl>().getLoginScreenView().onLoginInfoDone(info);
}

// Reads the result for the log alone and changes nothing in the game. Text that is no JSON, or has
// an empty message, ends it early.
void ChannelInfoCallback::onZelkSDKPayResult(const std::string& result) {
  log("[trace]ChannelInfoCallback::onZelkSDKPayResult,strRetJson=[%s]", result.c_str());
  const auto payment = parse("ChannelInfoCallback::onZelkSDKPayResult", result);
  if (!payment) return;
  const std::string message = json::text(*payment, "message");
  if (message.empty()) return;
  // The -1 is the fallback for an answer without a state code.
  log("[trace]retcode[%d],msg[%s]", json::integer(*payment, "state_code", -1), message.c_str());
}
