#pragma once
// The lottery: draws for coins or gold, one or ten at a time, and draws for VIPs; a type is a
// CS_LOTTERY_TYPE. Keeps when the free draws are due, and marks the entry while one is.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/lottery/LotteryProxy.h"

class CoinGetWayPanel;
class LotteryPanel;
class LotteryStartPanel;
class WeaponLotResultPanel;

class LotteryControl : public eng::Object {
public:
  LotteryPanel& getLotteryPanel();
  LotteryStartPanel& getLotteryStartPanel();
  CoinGetWayPanel& getCoinGetWayPanel();
  WeaponLotResultPanel& getLotteryResultPanel();
  // Lets go of the panels.
  void finalize();

  // --- As the server last told: seconds to the free draws, draws to a certain weapon, and the VIP
  // draws that are left today
  uint32_t getCoinLotFreeTime() const { return m_state.normallotremaintime(); }
  uint32_t getGoldLotFreeTime() const { return m_state.advancelotremaintime(); }
  uint32_t getGoldLotCertainlyCnt() const { return m_state.remaingoldcardcnt(); }
  uint32_t getVIPLotCertainlyCnt() const { return m_state.remainvipawardcnttotal(); }
  uint32_t getVIPLotTodayCnt() const { return m_state.remainvipawardcnttoday(); }

  void sendQueryLotteryRqst() { m_proxy.sendQueryLotteryRqst(); }
  // A draw at its price: asks before gold is spent, and offers what the player lacks.
  void lottery(uint32_t type);
  void repeatLottery() { lottery(m_lastType); }
  // Without any question.
  void sendLotteryRqst(uint32_t type);

  // --- The mark
  void onLoginCheckTime() { sendQueryLotteryRqst(); }
  void onHeartBeat() const { notifyFreeLottery(); }
  void notifyFreeLottery() const;

  // --- The server's answers
  void onState(const vmsg::CSWeaponLotQueryRsp& state);
  void onDrawn(const vmsg::CSWeaponLotRsp& result);

private:
  bool hasFreeLottery() const;

  LotteryProxy m_proxy;
  vmsg::CSWeaponLotQueryRsp m_state;
  int64_t m_nextFreeDraw = 0;  // of either kind, by the server's clock
  uint32_t m_lastType = 0;

  OnDemand<LotteryPanel> m_panel;
  OnDemand<LotteryStartPanel> m_startPanel;
  OnDemand<CoinGetWayPanel> m_coinWaysPanel;
  OnDemand<WeaponLotResultPanel> m_resultPanel;
};
