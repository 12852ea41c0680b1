/*
 * Passes the server's lists of dungeons to DailyInstanceControl and reports a win by the dungeon's
 * key and level. A reply to either command brings fresh counts of the fights left.
 */
#include "Classes/game/dailyinstance/DailyInstanceProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/dailyinstance/DailyInstanceControl.h"
#include "Classes/game/fight/LeaveAfterRefusal.h"
#include "engine/base/Log.h"

DailyInstanceProxy::DailyInstanceProxy() {
  listen({
      REPLY_OR_NOTHING(vmsg::CMD_WAR_MAP_QUERY_DAILY_INSTANCE, warmaprespond,
                       querydailyinstance_rsp, the<DailyInstanceControl>().updateQueryRsp),
      REPLY_OR_NOTHING(vmsg::CMD_WAR_MAP_PASS_DAILY_INSTANCE, warmaprespond, passdailyinstance_rsp,
                       the<DailyInstanceControl>().updatePassRsp),
  });
}

void DailyInstanceProxy::sendPassRqst(int key, int level) {
  eng::log("[trace]DailyInstanceProxy::sendPassRqst,cfgkey=%d,passLvIdx=%d", key, level);
  Request rqst = request(vmsg::CMD_WAR_MAP_PASS_DAILY_INSTANCE);
  auto& won = *rqst->mutable_warmaprequest()->mutable_passdailyinstance_rqst();
  won.set_key(static_cast<uint32_t>(key));
  // Sent as it is counted here, from 0: a win on the first level goes out as 0.
  won.set_passlvl(static_cast<uint32_t>(level));
}

void DailyInstanceProxy::fault(const vmsg::CSCommonErrMsg& error) {
  // A refused win leads out of the fight; another refusal, such as that of a query, is passed over
  // here.
  if (error.rqstcmdid() == vmsg::CMD_WAR_MAP_PASS_DAILY_INSTANCE) leaveAfterRefusal();
}
