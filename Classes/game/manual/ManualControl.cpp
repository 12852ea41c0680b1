/*
 * Passes the server's news of stamina and purchases on to UserObj and has the city's screen
 * brought up to date. While the timer of startSyncManual runs, manualTimer watches for the moment
 * in nextManualTime and then asks the server; the answer returns through onQueried. Stamina is not
 * counted up here but taken from the answers.
 */
#include "Classes/game/manual/ManualControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/NotificationCfgMaster.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/tips/TipControl.h"
#include "engine/app/Scheduler.h"

namespace {

constexpr unsigned kLowManualTag = 1;

}  // namespace

void ManualControl::offerManual() {
  the<TipControl>().LowManualBuyTip({this, &ManualControl::sendBuyManualRqst});
}

void ManualControl::startSyncManual() {
  eng::scheduler().every(1, {this, &ManualControl::manualTimer});
}

void ManualControl::endSyncManual() {
  eng::scheduler().cancel({this, &ManualControl::manualTimer});
}

void ManualControl::manualTimer() {
  int64_t& next = the<UserObj>().info.nextManualTime;
  if (next == 0) return;
  const int64_t wait = next - TimeEx::getTimeVal();
  // With a manualWait of 300, a wait of 400 can only mean that the clock went back; without this
  // test the query would come too late.
  const bool wasClockSetBack = wait > the<UserObj>().info.manualWait;
  if (wait <= 0 || wasClockSetBack) {
    // A reference into UserObj, zeroed before asking: the ticks until a new time is set return
    // early and do not ask again.
    next = 0;
    sendQueryManualRqst();
  }
  the<CityControl>().updateManual();
}

void ManualControl::onQueried(const vmsg::CSQueryPlayerManualRsp& reply) {
  // Recast as a notification, so that both kinds of news take the same path through onManual.
  vmsg::CSPlayerManualNotify manual;
  manual.set_remainmanual(reply.remainmanual());
  manual.set_updateremaintime(reply.updateremaintime());
  setBuyManualInfo(reply.manualinfo());
  onManual(manual);
}

void ManualControl::onManual(const vmsg::CSPlayerManualNotify& manual) {
  the<UserObj>().updateManual(manual);
  the<CityControl>().updateManual();
  notifyManualNotEnough();
}

void ManualControl::setBuyManualInfo(const vmsg::CSBuyManualInfo& purchases) {
  m_purchases = purchases;
  the<UserObj>().info.manualBuyCount = static_cast<int>(purchases.buycnt());
  the<UserObj>().info.manualBuyLimit = static_cast<int>(purchases.maxcnt());
  the<CityControl>().updateManual();
}

// Who has little stamina left is pointed to the tower.
void ManualControl::notifyManualNotEnough() const {
  const auto* const row =
      the<NotificationCfgMaster>().getNotificationCfg(ENTRY_TOWER, kLowManualTag);
  if (!row) return;
  const int manual = the<UserObj>().info.manual;
  // With a limit of 20, 1 to 19 raise the sign; 0 and 20 take it away.
  const bool isLow = manual > 0 && static_cast<unsigned>(manual) < elementOr(row->wordsparams(), 0);
  the<NotificationControl>().pushNotification(ENTRY_TOWER, kLowManualTag, isLow);
}
