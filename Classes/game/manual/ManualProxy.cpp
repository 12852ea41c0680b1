/*
 * Hands the stamina answers to ManualControl. Buying and asking about purchases both end in
 * setBuyManualInfo, which sets no stamina; that comes with the answer to the stamina query or with
 * the notification.
 */
#include "Classes/game/manual/ManualProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/manual/ManualControl.h"

ManualProxy::ManualProxy() {
  listen({
      REPLY(vmsg::CMD_PLAYER_QUERY_MANUAL, playerrespond, querymanual_rsp,
            the<ManualControl>().onQueried),
      REPLY(vmsg::CMD_PLAYER_BUY_MANUAL, playerrespond, buymanual_rsp,
            the<ManualControl>().setBuyManualInfo),
      REPLY(vmsg::CMD_PLAYER_QUERY_BUY_MANUAL, playerrespond, querybuymanual_rsp,
            the<ManualControl>().setBuyManualInfo),
      REPLY(vmsg::CMD_PLAYER_MANUAL_NOTIFY, playerrespond, manual_notify,
            the<ManualControl>().onManual),
  });
}
