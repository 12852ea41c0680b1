/*
 * Passes the game's requests for login, purchase and player data on to the channel API, and brings
 * the API's answers to ChannelInfoCallback. Requests go through the static methods of ChannelInf;
 * answers arrive at one ChameleonCallback object, which Init registers, so Init has to come before
 * any request whose answer matters. Apart from that object nothing is stored here. The numbers
 * that some requests return are the API's direct reply, while the outcome itself comes through the
 * callback.
 */
#include "Classes/platform/ChannelInf.h"

#include "Classes/platform/ChannelInfoCallback.h"
#include "Classes/platform/local/ChameleonChannelAPI.h"
#include "engine/base/Log.h"

using Chameleon::ChameleonChannelAPI;
using eng::log;

namespace {

// Has to equal LOGGED_OUT in ChannelInfoCallback.cpp: onSDKLogout ignores codes it does not know,
// and the game would then not react to the logout.
constexpr int ACCOUNT_LOGOUT = 200;

// Brings the service's answers to where the game handles them.
class ChameleonCallback : public Chameleon::ChannelAPICallbackInf {
public:
  void onInited(int result, bool isDebug) override {
    ChannelInfoCallback::onInited(result, isDebug);
  }
  void preAccountSwitch() override { ChannelInfoCallback::preAccountSwitch(); }
  // The code and the text go on unchanged; ChannelInfoCallback takes code 0 as success and reads
  // the text as JSON.
  void afterAccountSwitch(int code, const std::string& info) override {
    ChannelInfoCallback::afterAccountSwitch(code, info);
  }
  // The service sends no code with a logout, so the constant stands in for it.
  void onAccountLogout() override { ChannelInfoCallback::onSDKLogout(ACCOUNT_LOGOUT); }
  // The call id is dropped here and in the purchase answers, so an answer cannot be matched to one
  // request among several.
  void onLogin(int /*callID*/, int code, const std::string& info) override {
    ChannelInfoCallback::onLogin(code, info);
  }
  void onCharge(int /*callID*/, int code) override { ChannelInfoCallback::onChargeCallback(code); }
  void onBuy(int /*callID*/, int code) override { ChannelInfoCallback::onBuyCallback(code); }
  void onExit(int code) override {
    log("[trace]ChannelInfImp,ChameleonCallback::onExit, call sdk. code=[%d]", code);
    ChannelInfoCallback::onSDKExit(code);
  }
};

}  // namespace

void ChannelInf::Init() {
  log("[trace]ChannelInfImp,ChannelInf::Init");
  // The API gets a pointer, so the object has to outlive this call. Being static, it is made once,
  // and a repeated Init registers the same one.
  static ChameleonCallback callback;
  ChameleonChannelAPI::init(&callback);
}

void ChannelInf::Login() {
  log("[trace]ChannelInfImp,ChannelInf::Login");
  // The constant will do, because onLogin disregards its call id.
  ChameleonChannelAPI::login(0);
}

void ChannelInf::Logout() {
  log("[trace]ChannelInfImp,ChannelInf::Logout, call sdk done.");
  ChameleonChannelAPI::logout();
}

bool ChannelInf::isSupportSwtichAccount() { return ChameleonChannelAPI::isSupportSwtichAccount(); }

void ChannelInf::switchAccount(int id) {
  log("[trace]ChannelInfImp,ChannelInf::switchAccount");
  // The result is only logged; the new account arrives through afterAccountSwitch.
  const int result = ChameleonChannelAPI::switchAccount(id);
  log("[trace]ChannelInfImp,ChannelInf::switchAccount, call sdk done. ret %d", result);
}

// These three ask the API at each call and keep no copy. ChannelInfoCallback::isPlatformEdition
// rests on the channel name.
std::string ChannelInf::GetChannelName() { return ChameleonChannelAPI::getChannelName(); }
std::string ChannelInf::GetSDKUid() { return ChameleonChannelAPI::getUid(); }
std::string ChannelInf::GetPayToken() { return ChameleonChannelAPI::getPayToken(); }

int ChannelInf::Buy(const std::string& orderID, const std::string& uidInGame,
                    const std::string& userNameInGame, const std::string& serverID,
                    const std::string& productName, const std::string& productID,
                    const std::string& payInfo, int productCount, int realPayMoney) {
  log("[trace]ChannelInfImp,ChannelInf::Buy");
  // The returned number is the reply to the request, not the end of the payment, which onBuy
  // reports to onBuyCallback.
  const int result =
      ChameleonChannelAPI::buy(0, orderID, uidInGame, userNameInGame, serverID, productName,
                               productID, payInfo, productCount, realPayMoney);
  log("[trace]ChannelInfImp,ChannelInf::Buy, call sdk done. ret %d", result);
  return result;
}

void ChannelInf::submitPlayerInfo(const std::string& uidInGame, const std::string& userNameInGame,
                                  const std::string& roleLevel, int zoneID,
                                  const std::string& zoneName) {
  const int result =
      ChameleonChannelAPI::submitPlayerInfo(uidInGame, userNameInGame, roleLevel, zoneID, zoneName);
  log("[trace]ChannelInfImp,ChannelInf::submitPlayerInfo, call sdk done. ret %d", result);
}

void ChannelInf::onLoginRsp(const std::string& answer) {
  // The answer itself is left out of the log because it holds secrets.
  log("[trace]ChannelInfImp,ChannelInf::onLoginRsp");
  ChameleonChannelAPI::onLoginRsp(answer);
}

void ChannelInf::showToolbar(bool isVisible) {
  log("[trace]ChannelInfImp,ChannelInf::showToolbar, call sdk. isVisible=[%d]", isVisible);
  ChameleonChannelAPI::showToolbar(isVisible);
}

void ChannelInf::doRunProtocol(int id, const std::string& protocol, const std::string& message) {
  log("[trace]ChannelInfImp,ChannelInf::doRunProtocol, call sdk. id=[%d],protocol=[%s],msg=[%s]",
      id, protocol.c_str(), message.c_str());
  ChameleonChannelAPI::runProtocol(id, protocol, message);
}
