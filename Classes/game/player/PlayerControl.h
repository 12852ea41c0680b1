#pragma once
// Claims the daily awards of the month card and of the VIP level, for GetAwardPanel.

#include "Classes/game/player/PlayerProxy.h"

class PlayerControl {
public:
  void sendGetMonthCardAwardRqst() { m_proxy.sendGetMonthCardAwardRqst(); }
  void sendGetVIPDailyAwardRqst() { m_proxy.sendGetVIPDailyAwardRqst(); }

  // --- The server's answers
  void onMonthCardAward(const vmsg::CSMonthCardInfo& card);
  void onMonthCard(const vmsg::CSMonthCardInfo& card);
  void onVIPDailyAward(const vmsg::CSClaimVipDailyAwardRsp& reply);

private:
  PlayerProxy m_proxy;
};
