#pragma once
// Asks the server about the bag, and hands its answers and its news to BagControl.

#include "Classes/basic/net/QBaseProxy.h"

class BagProxy : public QBaseProxy {
public:
  BagProxy();

  void sendQueryBagInfoRqst();
  void sendTakeOnEquipRqst(int cell);
  void sendTakeOffEquipRqst(uint64_t guid);
  void sendChangeArmorRqst();
  void sendEnlargeBagRqst(int cells);
  void sendBagSellRqst(int cell);
  void sendBuyItemRqst(uint32_t thingType, uint32_t item, uint32_t count);
  void sendConsumeItemRqst(uint32_t thingType, uint32_t cfgID, int cell, uint32_t count);
  void sendOpenPackageRqst(int cell, uint32_t package);
};
