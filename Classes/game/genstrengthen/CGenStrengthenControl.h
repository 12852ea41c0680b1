#pragma once
// The hero's genes: points of attack, health and defence. The player pays for a random change of
// all three, sees it, and keeps it or not. The totals stand in UserObj.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/genstrengthen/CGenStrengthenProxy.h"

class CGenStrengthenEffectPanel;
class CGenStrengthenPanel;
namespace com::cfg::vo {
class PlayerEnforceCfg;
}

class CGenStrengthenControl {
public:
  CGenStrengthenProxy& getProxy() { return m_proxy; }
  CGenStrengthenPanel& getGenPanel();
  CGenStrengthenEffectPanel& getGenEffPanel();

  // Cap, prices and the worth of a point at the player's level; null where the table ends.
  const com::cfg::vo::PlayerEnforceCfg* getLevelCfg() const;
  uint32_t getCostByType(uint32_t type) const;

  // --- The server's answers
  void doQueryRsp(const vmsg::CSPlayerEnforceMyselfQueryRsp& reply);
  void doGenStrengthenRsp(const vmsg::CSPlayerEnforceMyselfRsp& reply);
  void doConfirmRsp(const vmsg::CSPlayerEnforceMyselfConfirmRsp& reply);
  void onNoOffer();

private:
  CGenStrengthenProxy m_proxy;
  OnDemand<CGenStrengthenPanel> m_panel;
  OnDemand<CGenStrengthenEffectPanel> m_effectPanel;
};
