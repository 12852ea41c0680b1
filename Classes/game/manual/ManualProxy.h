#pragma once
// Asks the server about the player's stamina, and buys some.

#include "Classes/basic/net/QBaseProxy.h"

class ManualProxy : public QBaseProxy {
public:
  ManualProxy();

  void sendQueryManualRqst() { request(vmsg::CMD_PLAYER_QUERY_MANUAL); }
  void sendQueryBuyManualRqst() { request(vmsg::CMD_PLAYER_QUERY_BUY_MANUAL); }
  void sendBuyManualRqst() { request(vmsg::CMD_PLAYER_BUY_MANUAL); }
};
