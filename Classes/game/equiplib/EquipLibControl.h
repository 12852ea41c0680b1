#pragma once
// Runs the equipment library: keeps its proxy, its data and its panels, and marks the city's entry
// when a piece can grow.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/equiplib/EquipLibObj.h"
#include "Classes/game/equiplib/EquipLibProxy.h"

class EquipLibListPanel;
class EquipLibPanel;
class EquipSelMatPanel;
class EquipSelPanel;

class EquipLibControl {
public:
  EquipLibProxy& getProxy() { return m_proxy; }
  EquipLibObj& getEquipLibObj() { return m_equipment; }

  void notifyEquipLvUp();
  void notifyEquipAdvance();

  // --- Answers
  void onLevelledUp(const vmsg::CSEquipLvUpRsp& reply);
  void onAdvanced(const vmsg::CSEquipStarStepRsp& reply);
  void onMixed(const vmsg::CSEquipRefitRsp& reply);

  // --- Panels
  EquipLibListPanel& getEquipLibListPanel();
  EquipLibPanel& getEquipLibPanel();
  EquipSelMatPanel& getEquipSelMatPanel();
  EquipSelPanel& getEquipSelPanel();
  // Lets go of them.
  void finalizePanel();

private:
  void doUpdateRsp(const vmsg::CSBagInfo& bag, const vmsg::CSPlayerEquipInfo& worn);

  EquipLibProxy m_proxy;
  EquipLibObj m_equipment;
  OnDemand<EquipLibListPanel> m_listPanel;
  OnDemand<EquipLibPanel> m_libPanel;
  OnDemand<EquipSelMatPanel> m_selMatPanel;
  OnDemand<EquipSelPanel> m_selPanel;
};
