#pragma once
// Asks the server about the levels of the elemental attributes, and to raise one.

#include "Classes/basic/net/QBaseProxy.h"

class AttrStrengthenProxy : public QBaseProxy {
public:
  AttrStrengthenProxy();

  void sendQueryAttrStrengthenInfoRqst() { request(vmsg::CMD_PLAYER_QUERY_ATTR_STRENGTHEN); }
  void sendAttrStrengthenRqst(uint32_t side, uint32_t element);
};
