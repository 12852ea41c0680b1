/*
 * Stores what the server's answers bring in the user's data and the bag, and tells GetAwardPanel
 * last, when the new state is in place.
 */
#include "Classes/game/player/PlayerControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/popup/GetAwardPanel.h"
#include "Classes/game/login/UserObj.h"

// Only a claim shows the tip; the rest is shared with the plain notification.
void PlayerControl::onMonthCardAward(const vmsg::CSMonthCardInfo& card) {
  the<CPopTipLayer>().ShowAwardTip(vmsg::THING_GOLD, 0, static_cast<int>(card.gold()));
  onMonthCard(card);
}

void PlayerControl::onMonthCard(const vmsg::CSMonthCardInfo& card) {
  the<UserObj>().updateMonthCardInfo(card);
  the<CityControl>().getGetAwardPanel().claimed();
}

void PlayerControl::onVIPDailyAward(const vmsg::CSClaimVipDailyAwardRsp& reply) {
  the<BagControl>().setBagInfo(reply.baginfo());
  // Set here because only the bag is taken from the reply.
  the<UserObj>().info.isVIPDailyClaimed = true;
  the<CityControl>().getGetAwardPanel().claimed();
}
