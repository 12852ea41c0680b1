#pragma once
// The weapon souls: layers of nine cards that the player turns for prizes, the first few of each
// layer for free. Keeps the layer that the server last told of, and the mark on the entry.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/qianghun/CQianghunProxy.h"

class CQianghunPanel;

class CQianghunControl {
public:
  CQianghunProxy& getProxy() { return m_proxy; }
  CQianghunPanel& getQianghunPanel();

  const vmsg::CSQiangHunInfo& getInfo() const { return m_info; }
  // On this layer.
  uint32_t getFreeTimes() const;
  bool hasFreeTimes() const { return getFreeTimes() > 0; }
  // In gold, once the free ones are used.
  uint32_t getFlopCost() const;

  // --- The server's answers
  void doQianghunInfoRsp(const vmsg::CSQiangHunInfo& info);
  void doFlopRsp(const vmsg::CSQiangHunInfo& info);
  void onRefused();

private:
  void notifyWeaponBook() const;

  CQianghunProxy m_proxy;
  vmsg::CSQiangHunInfo m_info;
  OnDemand<CQianghunPanel> m_panel;
};
