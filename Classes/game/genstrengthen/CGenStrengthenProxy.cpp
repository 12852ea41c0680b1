/*
 * Binds three commands to their handlers in CGenStrengthenControl and builds the requests that
 * carry data. A request returns nothing to its caller; the result arrives later through the
 * handler registered for the same command.
 */
#include "Classes/game/genstrengthen/CGenStrengthenProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/genstrengthen/CGenStrengthenControl.h"

namespace {

CGenStrengthenControl& genes() { return the<CGenStrengthenControl>(); }

}  // namespace

CGenStrengthenProxy::CGenStrengthenProxy() {
  using namespace vmsg;
  // Each entry names the command, the fields that lead to the reply, and the handler that receives
  // it.
  listen({
      REPLY(CMD_PLAYER_QUERY_GENE_STRENGTHEN, playerrespond, playerenforcequery_rsp,
            genes().doQueryRsp),
      REPLY(CMD_PLAYER_GENE_STRENGTHEN, playerrespond, playerenforce_rsp,
            genes().doGenStrengthenRsp),
      REPLY(CMD_PLAYER_GENE_STRENGTHEN_CONFIRM, playerrespond, playerenforceconfirm_rsp,
            genes().doConfirmRsp),
  });
}

void CGenStrengthenProxy::sendGenStrengthenRqst(uint32_t type) {
  request(vmsg::CMD_PLAYER_GENE_STRENGTHEN)
      ->mutable_playerrequest()
      ->mutable_playerenforce_rqst()
      ->set_enforcetype(type);
}

void CGenStrengthenProxy::sendGenStrengthenConfirmRqst(bool isKept) {
  request(vmsg::CMD_PLAYER_GENE_STRENGTHEN_CONFIRM)
      ->mutable_playerrequest()
      ->mutable_playerenforceconfirm_rqst()
      ->set_isaccept(isKept ? 1 : 0);
}

// The error itself is not read: the effect panel closes if it is open.
void CGenStrengthenProxy::fault(const vmsg::CSCommonErrMsg&) { genes().onNoOffer(); }
