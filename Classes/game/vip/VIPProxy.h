#pragma once
// Talks to the server about the VIP level and about buying coins.

#include "Classes/basic/net/QBaseProxy.h"

class VIPProxy : public QBaseProxy {
public:
  VIPProxy();

  void sendQueryVIPInfoRqst() { request(vmsg::CMD_PLAYER_QUERY_VIP); }
  void sendGetVIPAwardRqst(uint32_t level) {
    request(vmsg::CMD_PLAYER_GET_VIP_AWARD)->mutable_playerrequest()->set_getvipawardrqst(level);
  }
  void sendQueryBuyCoinRqst() { request(vmsg::CMD_PLAYER_QUERY_BUY_COIN); }
  void sendBuyCoinRqst() { request(vmsg::CMD_PLAYER_BUY_COIN); }
};
