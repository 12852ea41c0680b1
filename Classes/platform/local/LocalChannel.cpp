#include "Classes/platform/local/LocalChannel.h"

#include <functional>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/platform/local/ChameleonChannelAPI.h"
#include "engine/platform/Java.h"

namespace {

using Chameleon::ChannelAPICallbackInf;

constexpr int kAccountReadyText = 1118;

ChannelAPICallbackInf* s_callback = nullptr;

// By the way that a channel's answers take on a phone, too: between two frames, even while the game
// is paused.
int answer(std::function<void(ChannelAPICallbackInf&)> tell) {
  eng::java().runOnMainThread([tell = std::move(tell)] {
    if (s_callback) tell(*s_callback);
  });
  return 0;
}

}  // namespace

LocalChannel& localChannel() {
  static LocalChannel channel;
  return channel;
}

void LocalChannel::exit(int code) {
  answer([code](ChannelAPICallbackInf& game) { game.onExit(code); });
}

namespace Chameleon {

void ChameleonChannelAPI::init(ChannelAPICallbackInf* callback) {
  s_callback = callback;
  answer([](ChannelAPICallbackInf& game) { game.onInited(0, false); });
}

// Like other account services it tells the player that he is known: after a lost link the game's
// own button only leads here, and the next tap into the game.
int ChameleonChannelAPI::login(int callID) {
  return answer([callID](ChannelAPICallbackInf& game) {
    game.onLogin(callID, localChannel().loginCode, localChannel().loginInfo);
    if (localChannel().loginCode == 0) the<CPopTipLayer>().ShowTipStr(TextStr(kAccountReadyText));
  });
}

// It still knows him, and lets him in again by itself.
int ChameleonChannelAPI::logout() {
  return answer([](ChannelAPICallbackInf& game) {
    game.onAccountLogout();
    game.onLogin(0, localChannel().loginCode, localChannel().loginInfo);
  });
}

int ChameleonChannelAPI::switchAccount(int /*callID*/) {
  return answer([](ChannelAPICallbackInf& game) {
    game.preAccountSwitch();
    game.afterAccountSwitch(localChannel().loginCode, localChannel().loginInfo);
  });
}

std::string ChameleonChannelAPI::getChannelName() { return localChannel().name; }
std::string ChameleonChannelAPI::getUid() { return localChannel().uid; }
// The local server hands out an order's goods at once: it must know before that nobody will pay.
std::string ChameleonChannelAPI::getPayToken() {
  return localChannel().buyCode == 0 ? localChannel().payToken : "";
}

int ChameleonChannelAPI::buy(int callID, const std::string& /*orderID*/,
                             const std::string& /*uidInGame*/,
                             const std::string& /*userNameInGame*/, const std::string& /*serverID*/,
                             const std::string& /*productName*/, const std::string& /*productID*/,
                             const std::string& /*payInfo*/, int /*productCount*/,
                             int /*realPayMoney*/) {
  return answer(
      [callID](ChannelAPICallbackInf& game) { game.onBuy(callID, localChannel().buyCode); });
}

}  // namespace Chameleon
