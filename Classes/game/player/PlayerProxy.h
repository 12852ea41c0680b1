#pragma once
// Asks the server for the daily awards, and hears of a new month card.

#include "Classes/basic/net/QBaseProxy.h"

class PlayerProxy : public QBaseProxy {
public:
  PlayerProxy();

  void sendGetMonthCardAwardRqst() {
    request(vmsg::CMD_PLAYER_GET_MONTH_CARD_AWARD)->mutable_playerrequest();
  }
  void sendGetVIPDailyAwardRqst() {
    request(vmsg::CMD_PLAYER_GET_VIP_DAILY_AWARD)->mutable_playerrequest();
  }

  void fault(const vmsg::CSCommonErrMsg& error) override;
};
