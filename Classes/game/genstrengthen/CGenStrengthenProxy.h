#pragma once
// Asks the server about the hero's genes and for an offer to change them, and accepts or declines
// the offer.

#include "Classes/basic/net/QBaseProxy.h"

class CGenStrengthenProxy : public QBaseProxy {
public:
  CGenStrengthenProxy();

  void sendQueryGenStrengthenRqst() { request(vmsg::CMD_PLAYER_QUERY_GENE_STRENGTHEN); }
  void sendGenStrengthenRqst(uint32_t type);
  void sendGenStrengthenConfirmRqst(bool isKept);

  void fault(const vmsg::CSCommonErrMsg& error) override;
};
