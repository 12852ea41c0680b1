#pragma once
// Asks the server about the refit: to compose an item, to mount one, to raise a part.

#include "Classes/basic/net/QBaseProxy.h"

class RefitProxy : public QBaseProxy {
public:
  RefitProxy();

  void sendRefitQueryRqst() { request(vmsg::CMD_PART_QUERY_BAG); }
  void sendRefitComposeRqst(uint32_t item);
  void sendRefitMosaicRqst(uint32_t part, uint32_t item);
  void sendRefitLvUpRqst(uint32_t part);

  void fault(const vmsg::CSCommonErrMsg& error) override;
};
