/*
 * Sends the lottery's two requests and passes each reply on to LotteryControl, by the command it
 * answers.
 */
#include "Classes/game/lottery/LotteryProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/lottery/LotteryControl.h"

LotteryProxy::LotteryProxy() {
  listen({
      REPLY(vmsg::CMD_PLAYER_QUERY_LOTTERY, playerrespond, queryweaponlot_rsp,
            the<LotteryControl>().onState),
      REPLY(vmsg::CMD_PLAYER_LOTTERY_DRAW, playerrespond, weaponlot_rsp,
            the<LotteryControl>().onDrawn),
  });
}

void LotteryProxy::sendLotteryRqst(uint32_t type) {
  request(vmsg::CMD_PLAYER_LOTTERY_DRAW)
      ->mutable_playerrequest()
      ->mutable_weaponlot_rqst()
      ->set_type(type);
}

void LotteryProxy::fault(const vmsg::CSCommonErrMsg& error) {
  // Only a refused draw leads to a query; a query that fails is not repeated, which could go round
  // without end.
  if (error.rqstcmdid() == vmsg::CMD_PLAYER_LOTTERY_DRAW) sendQueryLotteryRqst();
}
