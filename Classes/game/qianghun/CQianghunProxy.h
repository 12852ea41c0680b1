#pragma once
// Asks the server for a layer of the soul cards, and to turn one of them.

#include "Classes/basic/net/QBaseProxy.h"

class CQianghunProxy : public QBaseProxy {
public:
  CQianghunProxy();

  // The layer that was shown last.
  void sendQiangHunQueryRqst() { request(vmsg::CMD_WEAPON_SOUL_QUERY); }
  void sendQiangHunLayerQueryRqst(uint32_t layer);
  void sendQiangHunFlopRqst(uint32_t card, uint32_t layer);

  void fault(const vmsg::CSCommonErrMsg& error) override;
};
