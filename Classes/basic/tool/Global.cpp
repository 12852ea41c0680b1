/*
 * Keeps the server's clock as a difference to the local one and passes turning points of the game
 * on to the controls. Each heartbeat sets the difference anew, and between heartbeats the sampled
 * local time carries the clock on. A new day runs into refreshAllowances, which sends the requests
 * for the player's data.
 */
#include "Classes/basic/tool/Global.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/basic/tool/GlobalTime.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/chat/ChatControl.h"
#include "Classes/game/city/scene/Arrival.h"
#include "Classes/game/dailyinstance/DailyInstanceControl.h"
#include "Classes/game/evolution/EvolutionControl.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/frag/FragControl.h"
#include "Classes/game/friend/FriendControl.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/LoginObj.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/lottery/LotteryControl.h"
#include "Classes/game/mail/MailControl.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/signin/SignInControl.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/game/vip/VIPControl.h"
#include "Classes/game/warmap/WarMapControl.h"
#include "Classes/platform/ChannelInfoCallback.h"
#include "engine/base/Log.h"

using namespace eng;

// Moves on only when the local time is sampled again, in GlobalTime::updateTime or setSvrTime.
int64_t Global::getSvrTimeRelative() const { return GlobalTime::m_iNowTime + m_delta; }

void Global::setSvrTime(unsigned seconds) {
  // After the machine has slept the last sample is old, and its sleep would count twice.
  GlobalTime::m_iNowTime = TimeEx::getTimeVal();
  // Server time 1000 at local time 900 gives 100; at local time 905 the server's clock then reads
  // 1005. The difference is negative when the local clock is ahead.
  m_delta = seconds - GlobalTime::m_iNowTime;
  m_svrTime = seconds;
  // Told only after both values are stored, so that it can already read the new time.
  the<LotteryControl>().onHeartBeat();
  log("Global::setSvrTime,%u,local %lld, delta %lld", seconds,
      static_cast<long long>(GlobalTime::m_iNowTime), static_cast<long long>(m_delta));
}

void Global::releaseUnusePanel() {
  log("[trace]Global::releaseUnusePanel");
  the<TaskControl>().finalize();
  the<ShopControl>().finalize();
  the<ChatControl>().finalize();
  the<EvolutionControl>().finalizePanel();
  the<FragControl>().finalize();
  the<VIPControl>().finalizePanel();
  the<MailControl>().finalizePanel();
  the<LotteryControl>().finalize();
  the<SignInControl>().finalizePanel();
  the<DailyInstanceControl>().finalizePanel();
  for (const char* effect : {"ut00066", "ut00064", "ut00070", "ut00059", "ut00028", "ut00029"})
    unloadEffect(effect);
}

void Global::onLoginPlayerInfoInited() {
  log("[trace]Global::onLoginPlayerInfoInited");
  the<WarMapControl>().sendQueryWarMapInfoRqst();
}

// GlobalTime::updateTime calls this when the start of the server's day has moved forward, but not
// at its first sample.
void Global::onNewDayRefresh() {
  log("[trace]Global::onNewDayRefresh!");
  refreshAllowances();
}

// Answers keep their order: when a panel has its own, the player's data are new.
void Global::refreshAllowances() {
  const unsigned player = the<UserObj>().info.uin;
  // A zero stands for no player, so a midnight that passes without one sends nothing.
  if (!player) return;
  the<LoginControl>().getProxy().sendQueryPlayerInfoRqst(player);
  the<FriendControl>().getProxy().sendQueryFriendRqst();    // the day's gifts
  if (!CBaseFightScene::running()) Arrival::askForMarks();  // else they wait for his return
  UIBoxLayer::queryAll();
}

void Global::resetDataOnReconnect() {
  the<UserObj>().resetOnConnClose();
  the<BagControl>().resetOnConnClose();
  the<TaskControl>().resetOnConnClose();
  the<LoginObj>().resetOnConnClose();
  ChannelInfoCallback::resetSDKLoginInfo();
}
