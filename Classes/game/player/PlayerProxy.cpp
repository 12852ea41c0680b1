/*
 * Routes the answers about daily awards to PlayerControl, and faults straight to GetAwardPanel.
 */
#include "Classes/game/player/PlayerProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/popup/GetAwardPanel.h"
#include "Classes/game/player/PlayerControl.h"

PlayerProxy::PlayerProxy() {
  // The VIP answer is read from dailygiftrespond, although its request goes out in playerrequest.
  listen({
      REPLY(vmsg::CMD_PLAYER_GET_MONTH_CARD_AWARD, playerrespond, getmonthcardaward_rsp,
            the<PlayerControl>().onMonthCardAward),
      REPLY(vmsg::CMD_PLAYER_MONTH_CARD_NOTIFY, playerrespond, pushmonthcard_notify,
            the<PlayerControl>().onMonthCard),
      REPLY(vmsg::CMD_PLAYER_GET_VIP_DAILY_AWARD, dailygiftrespond, claimvipdailyaward_rsp,
            the<PlayerControl>().onVIPDailyAward),
  });
}

// What could not be given can still be claimed.
void PlayerProxy::fault(const vmsg::CSCommonErrMsg&) {
  // The panel gets the same call as after a success, but the user's data stays unchanged.
  the<CityControl>().getGetAwardPanel().claimed();
}
