/*
 * Routes the two replies of a run to CFightEndlessControl and handles their refusals. Gens that
 * come with a reply are stored before the reply is dispatched.
 */
#include "Classes/game/endless/CFightEndlessProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/endless/CFightEndlessControl.h"
#include "Classes/game/endless/gens/GenControl.h"
#include "Classes/game/fight/LeaveAfterRefusal.h"

CFightEndlessProxy::CFightEndlessProxy() {
  listen({
      REPLY_HEADER(vmsg::CMD_ENDLESS_START, the<CFightEndlessControl>().doEndlessStartRsp),
      REPLY(vmsg::CMD_ENDLESS_END, infiniterespond, infiniteend_rsp,
            the<CFightEndlessControl>().doInfiniteEnd),
  });
}

void CFightEndlessProxy::sendEndlessEndRqst(const vmsg::CSInfiniteEndRqst& run) {
  Request rqst = request(vmsg::CMD_ENDLESS_END);
  *rqst->mutable_infiniterequest()->mutable_infiniteend_rqst() = run;
}

void CFightEndlessProxy::DoRsp(const Envelope& reply) {
  // The start names the gens of its run.
  if (reply.infiniterespond().has_infinitegeninfo_rsp())
    the<GenControl>().doGenInfoRsp(reply.infiniterespond().infinitegeninfo_rsp());
  // This comes last because doEndlessStartRsp() builds the boosts from GenControl, which must hold
  // the new gens by then.
  QBaseProxy::DoRsp(reply);
}

void CFightEndlessProxy::fault(const vmsg::CSCommonErrMsg& error) {
  // A refused start leaves the player in the city, while a refused end finds him still in the
  // fight, so each has its own way back.
  if (error.rqstcmdid() == vmsg::CMD_ENDLESS_START) the<CityControl>().joinOthersAgain();
  if (error.rqstcmdid() == vmsg::CMD_ENDLESS_END) leaveAfterRefusal();
}
