#pragma once
// Asks the server about the player's fragments, and to compose them.

#include "Classes/basic/net/QBaseProxy.h"

class FragProxy : public QBaseProxy {
public:
  FragProxy();

  void sendQueryDebrisBagRqst() { request(vmsg::CMD_FRAGMENT_QUERY_BAG); }
  void sendDebrisComposeRqst(uint32_t fragment);
};
