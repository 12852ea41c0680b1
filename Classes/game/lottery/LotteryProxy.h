#pragma once
// Asks the server about the lottery, and for a draw.

#include "Classes/basic/net/QBaseProxy.h"

class LotteryProxy : public QBaseProxy {
public:
  LotteryProxy();

  void sendQueryLotteryRqst() { request(vmsg::CMD_PLAYER_QUERY_LOTTERY); }
  void sendLotteryRqst(uint32_t type);

private:
  // A draw that was refused may have been the free one, which is still there.
  void fault(const vmsg::CSCommonErrMsg& error) override;
};
