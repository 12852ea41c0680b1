#pragma once
// Runs the weapons: keeps their proxy and their panels, puts the server's answers into CFireArmsObj
// and the player's data, and marks the city's entry when a weapon can grow.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/firearms/CFireArmsProxy.h"

class CWeaponArrInfoPanel;
class CWeaponArrOpenPanel;
class CWeaponArrRulePanel;
class CWeaponArrayPanel;
class CWeaponLibPanelNew;
class WeaponAdvDonePanel;
class WeaponInfoPanel;
class WeaponSelMatPanel;
class WeaponSelPanel;

class CWeaponLibControl {
public:
  CFireArmsProxy& getProxy() { return m_proxy; }
  void sendWeaponBagRqst() { m_proxy.sendWeaponBagRqst(); }

  void notifyWeaponLvUp();
  void notifyWeaponAdvance();

  // --- Answers
  void doQueryWeaponBagRsp(const vmsg::CSWeaponBag& bag);
  void doWeaponChangeRsp(const vmsg::CSWeaponBag& bag);
  void doWeaponLvUpRsp(const vmsg::CSWeaponLvUpRsp& reply);
  void doWeaponStarStepRsp(const vmsg::CSWeaponBag& bag);
  void doWeaponRefitRsp(const vmsg::CSWeaponBag& bag);
  void doWeaponInBattleRsp(const vmsg::CSWeaponInBattleRsp& array);
  void onRefused();
  // The bag of items has come.
  void doQueryMaterialBagRsp();

  // --- Panels
  CWeaponLibPanelNew& getWeaponLibPanel();
  WeaponInfoPanel& getWeaponInfoPanel();
  WeaponSelMatPanel& getSelMatPanel();
  WeaponAdvDonePanel& getWeaponAdvDonePanel();
  CWeaponArrayPanel& getArrayPanel();
  WeaponSelPanel& getWeaponSelPanel();
  CWeaponArrInfoPanel& getArrInfoPanel();
  CWeaponArrOpenPanel& getArrOpenPanel();
  CWeaponArrRulePanel& getArrRulePanel();

private:
  CFireArmsProxy m_proxy;
  OnDemand<CWeaponLibPanelNew> m_libPanel;
  OnDemand<WeaponInfoPanel> m_infoPanel;
  OnDemand<WeaponSelMatPanel> m_selMatPanel;
  OnDemand<WeaponAdvDonePanel> m_advDonePanel;
  OnDemand<CWeaponArrayPanel> m_arrayPanel;
  OnDemand<WeaponSelPanel> m_selPanel;
  OnDemand<CWeaponArrInfoPanel> m_arrInfoPanel;
  OnDemand<CWeaponArrOpenPanel> m_arrOpenPanel;
  OnDemand<CWeaponArrRulePanel> m_arrRulePanel;
};
