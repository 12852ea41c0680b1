/*
 * Connects two server commands with AttrStrengthenControl. Both answers carry the same message of
 * levels, but go to different handlers, since only a try has to be judged.
 */
#include "Classes/game/attrstrengthen/AttrStrengthenProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/attrstrengthen/AttrStrengthenControl.h"

AttrStrengthenProxy::AttrStrengthenProxy() {
  listen({
      REPLY(vmsg::CMD_PLAYER_QUERY_ATTR_STRENGTHEN, playerrespond, queryattrstengthen_rsp,
            the<AttrStrengthenControl>().onLevels),
      REPLY(vmsg::CMD_PLAYER_ATTR_STRENGTHEN, playerrespond, attrstengthen_rsp,
            the<AttrStrengthenControl>().onTried),
  });
}

void AttrStrengthenProxy::sendAttrStrengthenRqst(uint32_t side, uint32_t element) {
  Request rqst = request(vmsg::CMD_PLAYER_ATTR_STRENGTHEN);
  auto& attr = *rqst->mutable_playerrequest()->mutable_attrstrengthen_rqst();
  // The side travels as the type, the element as the magic type, counted from 1.
  attr.set_type(side);
  attr.set_magictype(element);
}
