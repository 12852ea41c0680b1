#pragma once
// The refit of the hero's five parts (rules/Refit.h tells how it goes). Keeps the parts and the
// player's refit items as the server last told them, and marks the entry while he can do something.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/refit/RefitProxy.h"
#include "Classes/rules/Refit.h"

class RefitDonePanel;
class RefitMaterialPanel;
class RefitPanel;

class RefitControl {
public:
  RefitPanel& getRefitPanel();
  RefitMaterialPanel& getRefitMaterialPanel();
  RefitDonePanel& getRefitDonePanel();
  // Lets go of the panels.
  void finalize();

  // --- Items
  uint32_t getItemCnt(uint32_t item) const;
  bool isItemCanCompose(uint32_t item) const { return rules::canCompose(item, held()); }
  bool isItemCanComposeCountCompose(uint32_t item) const {
    return rules::canComposeInSteps(item, held());
  }

  // --- Parts. One that the server has not told of is all zero, and has no next step.
  const vmsg::CSDotaPart& getPart(uint32_t part) const;
  const com::cfg::vo::DotaLvCfg* getNextStep(uint32_t part) const;
  bool isPartCanAdd(uint32_t part) const;
  bool isPartCanRefit(uint32_t part) const;
  // The city's mark, for work on any part.
  void notifyRefit() const;

  // --- Requests
  void sendRefitQueryRqst() { m_proxy.sendRefitQueryRqst(); }
  void sendRefitComposeRqst(uint32_t item) { m_proxy.sendRefitComposeRqst(item); }
  void sendRefitMosaicRqst(uint32_t part, uint32_t item);
  void sendRefitLvUpRqst(uint32_t part) { m_proxy.sendRefitLvUpRqst(part); }

  // --- The server's answers
  void onInfo(const vmsg::CSDotaInfo& info);
  void onComposed(const vmsg::CSDotaItemBag& bag);
  void onMounted(const vmsg::CSDotaInfo& info);
  void onRefitted(const vmsg::CSDotaPartInfo& parts);
  void onRefused();

private:
  rules::HeldItems held() const;

  RefitProxy m_proxy;
  vmsg::CSDotaItemBag m_bag;
  vmsg::CSDotaPartInfo m_parts;
  uint32_t m_mounting = 0;  // the answer doesn't name the item

  OnDemand<RefitPanel> m_panel;
  OnDemand<RefitMaterialPanel> m_materialPanel;
  OnDemand<RefitDonePanel> m_donePanel;
};
