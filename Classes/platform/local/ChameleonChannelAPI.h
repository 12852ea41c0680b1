#pragma once
// The channel's account and payment service, which each channel brings along for its phones. This
// is the one for a machine without a channel: it lets a local account in and takes every purchase
// as paid. It answers through the callback, always in a later frame than the call.

#include <string>

namespace Chameleon {

// What the service tells the game. Results are 0 for success; an empty information is none.
class ChannelAPICallbackInf {
public:
  virtual ~ChannelAPICallbackInf() = default;

  virtual void onInited(int /*result*/, bool /*isDebug*/) {}
  virtual void preAccountSwitch() {}
  virtual void afterAccountSwitch(int /*code*/, const std::string& /*info*/) {}
  virtual void onAccountLogout() {}
  virtual void onLogin(int /*callID*/, int /*code*/, const std::string& /*info*/) {}
  virtual void onCharge(int /*callID*/, int /*code*/) {}
  virtual void onBuy(int /*callID*/, int /*code*/) {}
  virtual void onExit(int /*code*/) {}
};

// Calls that answer an int answer 0 when the service has taken them.
class ChameleonChannelAPI {
public:
  // A channel's service lives in Java; this one does not.
  static void setJavaVM(void* /*vm*/) {}
  // The callback must outlive the game.
  static void init(ChannelAPICallbackInf* callback);

  // --- The account
  static int login(int callID);
  static int logout();
  static bool isSupportSwtichAccount() { return true; }
  static int switchAccount(int callID);
  static std::string getChannelName();
  static std::string getUid();
  static std::string getPayToken();

  // --- The purchase
  static int buy(int callID, const std::string& orderID, const std::string& uidInGame,
                 const std::string& userNameInGame, const std::string& serverID,
                 const std::string& productName, const std::string& productID,
                 const std::string& payInfo, int productCount, int realPayMoney);

  // --- What channels want to know and to show; a local account needs none of it
  static void onLoginRsp(const std::string& /*answer*/) {}
  static int submitPlayerInfo(const std::string& /*uidInGame*/,
                              const std::string& /*userNameInGame*/,
                              const std::string& /*roleLevel*/, int /*zoneID*/,
                              const std::string& /*zoneName*/) {
    return 0;
  }
  static void showToolbar(bool /*isVisible*/) {}
  static int runProtocol(int /*callID*/, const std::string& /*protocol*/,
                         const std::string& /*message*/) {
    return 0;
  }
};

}  // namespace Chameleon
