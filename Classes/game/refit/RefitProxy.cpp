/*
 * Fills in the refit's requests and leads the answers to RefitControl. The constructor ties each
 * command to the field of the reply that holds its data and to the handler that takes it, so a new
 * request with an answer needs a row there as well as a method to send it.
 */
#include "Classes/game/refit/RefitProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/refit/RefitControl.h"

namespace {

RefitControl& refit() { return the<RefitControl>(); }

}  // namespace

RefitProxy::RefitProxy() {
  using namespace vmsg;
  listen({
      REPLY(CMD_PART_QUERY_BAG, dotaitemrespond, dotaitembagquery_rsp, refit().onInfo),
      REPLY(CMD_PART_COMPOSE, dotaitemrespond, dotaitemcompose_rsp, refit().onComposed),
      REPLY(CMD_PART_INLAY, dotaitemrespond, dotaitemmosaic_rsp, refit().onMounted),
      REPLY(CMD_PART_LEVEL_UP, dotaitemrespond, dotaitemlvup_rsp, refit().onRefitted),
  });
}

void RefitProxy::sendRefitComposeRqst(uint32_t item) {
  request(vmsg::CMD_PART_COMPOSE)
      ->mutable_dotaitemrequest()
      ->mutable_dotaitemcompose_rqst()
      ->set_dotaitemid(item);
}

void RefitProxy::sendRefitMosaicRqst(uint32_t part, uint32_t item) {
  // Kept in a variable because two fields go into the same message.
  Request rqst = request(vmsg::CMD_PART_INLAY);
  auto& mosaic = *rqst->mutable_dotaitemrequest()->mutable_dotaitemmosaic_rqst();
  mosaic.set_part(part);
  mosaic.set_dotaitemid(item);
}

void RefitProxy::sendRefitLvUpRqst(uint32_t part) {
  request(vmsg::CMD_PART_LEVEL_UP)
      ->mutable_dotaitemrequest()
      ->mutable_dotaitemlvup_rqst()
      ->set_part(part);
}

// The error itself isn't passed on: whichever request was refused, the panel redraws from the data
// it already has.
void RefitProxy::fault(const vmsg::CSCommonErrMsg&) { refit().onRefused(); }
