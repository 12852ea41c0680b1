/*
 * Hands both gen replies to GenControl, a query to doGenInfoRsp() and a purchase to doBuyGenRsp(),
 * each of which replaces the whole stored list.
 */
#include "Classes/game/endless/gens/GenProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/endless/gens/GenControl.h"

GenProxy::GenProxy() {
  listen({
      REPLY(vmsg::CMD_ENDLESS_QUERY_GENES, infiniterespond, infinitegeninfo_rsp,
            the<GenControl>().doGenInfoRsp),
      REPLY(vmsg::CMD_ENDLESS_BUY_GENE, infiniterespond, buygen_rsp, the<GenControl>().doBuyGenRsp),
  });
}

void GenProxy::sendInfiniteBuyGenRqst(uint32_t index) {
  Request rqst = request(vmsg::CMD_ENDLESS_BUY_GENE);
  // The place in the server's list, from 0.
  rqst->mutable_infiniterequest()->mutable_buygen_rqst()->set_idx(index);
}
