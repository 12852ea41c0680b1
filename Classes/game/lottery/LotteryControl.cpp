/*
 * Takes a draw from the player's tap to its price and on to the server, then hands the answers to
 * the panels. lottery() looks up the price and may end at a hint or a question instead;
 * sendLotteryRqst() sends at once. The answers come back through onDrawn(), which shows the
 * prizes, and onState(), whose stored copy feeds the panels' countdowns and the mark on the city's
 * entry.
 */
#include "Classes/game/lottery/LotteryControl.h"

#include <algorithm>
#include <limits>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/lottery/CoinGetWayPanel.h"
#include "Classes/game/lottery/LotteryPanel.h"
#include "Classes/game/lottery/LotteryStartPanel.h"
#include "Classes/game/lottery/WeaponLotResultPanel.h"
#include "Classes/game/tips/PromptPayPanel.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/rules/Lottery.h"

namespace {

constexpr unsigned kFreeDrawTag = 1;
// The gold question takes 32 bits while a price has 64; a greater price is held at 4294967295
// rather than wrapping round to a small one.
constexpr uint64_t kMostGold = std::numeric_limits<uint32_t>::max();

}  // namespace

LotteryPanel& LotteryControl::getLotteryPanel() { return m_panel.get(); }
LotteryStartPanel& LotteryControl::getLotteryStartPanel() { return m_startPanel.get(); }
CoinGetWayPanel& LotteryControl::getCoinGetWayPanel() { return m_coinWaysPanel.get(); }
WeaponLotResultPanel& LotteryControl::getLotteryResultPanel() { return m_resultPanel.get(); }

void LotteryControl::finalize() {
  m_panel.release();
  m_startPanel.release();
  m_coinWaysPanel.release();
  m_resultPanel.release();
}

void LotteryControl::lottery(uint32_t type) {
  const std::optional<rules::LotteryOffer> offer = rules::lotteryOffer(type);
  if (!offer) return;
  if (offer->currency == vmsg::THING_COIN) {
    if (!the<UserObj>().canPayCoin(offer->price)) return getCoinGetWayPanel().open();
    return sendLotteryRqst(type);
  }
  if (type == vmsg::LOTTERY_VIP && getVIPLotTodayCnt() == 0)
    return the<TipControl>().getPromptPayPanel().openWithVIPModule(vmsg::VIP_LOTTERY);
  the<TipControl>().GoldCostTip(static_cast<uint32_t>(std::min(offer->price, kMostGold)),
                                {this, [this, type] { sendLotteryRqst(type); }});
}

void LotteryControl::sendLotteryRqst(uint32_t type) {
  // Kept for a free draw too, so repeatLottery() after one goes through lottery() and its price.
  m_lastType = type;
  m_proxy.sendLotteryRqst(type);
  BasePanel::showLoading();
}

bool LotteryControl::hasFreeLottery() const {
  return the<Global>().getSvrTimeRelative() >= m_nextFreeDraw;
}

void LotteryControl::notifyFreeLottery() const {
  the<NotificationControl>().pushNotification(ENTRY_LOTTERY, kFreeDrawTag, hasFreeLottery());
}

void LotteryControl::onState(const vmsg::CSWeaponLotQueryRsp& state) {
  m_state = state;
  m_panel.ifOpen(&LotteryPanel::updateUI);
  m_startPanel.ifOpen(&LotteryStartPanel::updateUI);
  // The answer gives seconds left, which go stale; a moment on the server's clock lets each
  // heartbeat compare without asking again. At 1000, with 300 seconds for coins and 5000 for gold,
  // 1300 is kept.
  m_nextFreeDraw =
      the<Global>().getSvrTimeRelative() + std::min(getCoinLotFreeTime(), getGoldLotFreeTime());
  notifyFreeLottery();
}

void LotteryControl::onDrawn(const vmsg::CSWeaponLotRsp& result) {
  BasePanel::closeLoading();
  const Things prizes = thingsOf(result.elmtlst());
  // The result panel asks for the new state itself when it opens. A single prize opens no panel,
  // so the query has to follow here.
  if (prizes.size() != 1) return getLotteryResultPanel().showResult(prizes, result.type());
  WeaponLotResultPanel::showSingleResult(prizes.front());
  sendQueryLotteryRqst();
}
