#include "Classes/game/dailyinstance/DailyInstanceProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/dailyinstance/DailyInstanceControl.h"
#include "engine/base/Log.h"

DailyInstanceProxy::DailyInstanceProxy() {
  listen({
      REPLY(vmsg::CMD_WAR_MAP_QUERY_DAILY_INSTANCE, warmaprespond, querydailyinstance_rsp,
            the<DailyInstanceControl>().updateQueryRsp),
      REPLY(vmsg::CMD_WAR_MAP_PASS_DAILY_INSTANCE, warmaprespond, passdailyinstance_rsp,
            the<DailyInstanceControl>().updatePassRsp),
  });
}

void DailyInstanceProxy::sendPassRqst(int key, int level) {
  eng::log("[trace]DailyInstanceProxy::sendPassRqst,cfgkey=%d,passLvIdx=%d", key, level);
  m_end.sendOnce([key, level] {
    Request rqst = request(vmsg::CMD_WAR_MAP_PASS_DAILY_INSTANCE);
    auto& won = *rqst->mutable_warmaprequest()->mutable_passdailyinstance_rqst();
    won.set_key(static_cast<uint32_t>(key));
    won.set_passlvl(static_cast<uint32_t>(level));
  });
}

void DailyInstanceProxy::DoRsp(const Envelope& reply) {
  if (reply.msg_head().msgid() == vmsg::CMD_WAR_MAP_PASS_DAILY_INSTANCE) m_end.answered();
  QBaseProxy::DoRsp(reply);
}

void DailyInstanceProxy::fault(const vmsg::CSCommonErrMsg& error) {
  if (error.rqstcmdid() == vmsg::CMD_WAR_MAP_PASS_DAILY_INSTANCE) m_end.refused();
}
