/*
 * Ties the commands of the soul cards to the control. Requests are built here from plain numbers,
 * and each reply is handed to the control's method for it. A query and a layer query share one
 * method, since both bring a whole layer.
 */
#include "Classes/game/qianghun/CQianghunProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/qianghun/CQianghunControl.h"

namespace {

CQianghunControl& souls() { return the<CQianghunControl>(); }

}  // namespace

CQianghunProxy::CQianghunProxy() {
  using namespace vmsg;
  listen({
      REPLY(CMD_WEAPON_SOUL_QUERY, qianghunrespond, queryqianghun_rsp, souls().doQianghunInfoRsp),
      REPLY(CMD_WEAPON_SOUL_QUERY_LAYER, qianghunrespond, querylayer_rsp,
            souls().doQianghunInfoRsp),
      REPLY(CMD_WEAPON_SOUL_FLOP, qianghunrespond, flop_rsp, souls().doFlopRsp),
  });
}

void CQianghunProxy::sendQiangHunLayerQueryRqst(uint32_t layer) {
  request(vmsg::CMD_WEAPON_SOUL_QUERY_LAYER)
      ->mutable_qianghunrequest()
      ->mutable_querylayer_rqst()
      ->set_layer(layer);
}

void CQianghunProxy::sendQiangHunFlopRqst(uint32_t card, uint32_t layer) {
  Request rqst = request(vmsg::CMD_WEAPON_SOUL_FLOP);
  auto& flop = *rqst->mutable_qianghunrequest()->mutable_flop_rqst();
  // Cards count from 0, as CardTable numbers them.
  flop.set_pos(card);
  flop.set_layer(layer);
}

void CQianghunProxy::fault(const vmsg::CSCommonErrMsg& error) {
  // onRefused may send this very query again, so a refused query is left out; otherwise each
  // refusal could set off the next request.
  if (error.rqstcmdid() != vmsg::CMD_WEAPON_SOUL_QUERY) souls().onRefused();
}
