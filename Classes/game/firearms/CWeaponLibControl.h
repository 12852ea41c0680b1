#pragma once
// Runs the weapons: keeps their proxy and their panels, puts the server's answers into CFireArmsObj
// and the player's data, and marks the city's entry when a weapon can grow.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/firearms/CFireArmsProxy.h"

class CWeaponLibControl {
public:
  CWeaponLibControl();
  ~CWeaponLibControl();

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
  // The bag of items has come.
  void doQueryMaterialBagRsp();

private:
  CFireArmsProxy m_proxy;
};
