/*
 * Sends the two fragment requests and routes their replies to FragControl, which holds the counts.
 */
#include "Classes/game/frag/FragProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/frag/FragControl.h"

FragProxy::FragProxy() {
  listen({
      REPLY_OR_NOTHING(vmsg::CMD_FRAGMENT_QUERY_BAG, debrisrespond, debrisbagquery_rsp,
                       the<FragControl>().setDebrisBagInfo),
      REPLY_OR_NOTHING(vmsg::CMD_FRAGMENT_COMPOSE, debrisrespond, debriscompose_rsp,
                       the<FragControl>().onComposed),
  });
}

void FragProxy::sendDebrisComposeRqst(uint32_t fragment) {
  // The command picks the reply's listener above; the nested message carries only the fragment, so
  // neither count nor price is sent.
  request(vmsg::CMD_FRAGMENT_COMPOSE)
      ->mutable_debrisrequest()
      ->mutable_debriscompose_rqst()
      ->set_debriscfgid(fragment);
}
