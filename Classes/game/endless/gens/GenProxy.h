#pragma once
// Asks the server for the gens on offer, and buys one.

#include "Classes/basic/net/QBaseProxy.h"

class GenProxy : public QBaseProxy {
public:
  GenProxy();

  void sendInfiniteGenInfoRqst() { request(vmsg::CMD_ENDLESS_QUERY_GENES); }
  void sendInfiniteBuyGenRqst(uint32_t index);
};
