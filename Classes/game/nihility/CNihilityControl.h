#pragma once
// The tower: floors of three sections and a gold floor each, until the hero falls. It keeps the run
// between the scenes. The player comes from the tower's panel to the one that sells gens, or to the
// offer to go on with an unfinished run; then to his floor, and at last to the result.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/nihility/CNihilityProxy.h"
#include "Classes/game/nihility/TowerRun.h"

class CNihilityContinuePanel;
class CNihilityGenPanel;
class CNihilityItemPanel;
class CNihilityPanel;
class CNihilityResultPanel;
class CNihilityShowPanel;

class CNihilityControl {
public:
  static constexpr unsigned kFloorScene = 70001;
  static constexpr unsigned kGoldScene = 80001;

  CNihilityControl();
  ~CNihilityControl();

  CNihilityPanel& getNihilityPanel();
  CNihilityGenPanel& getGenPanel();
  CNihilityContinuePanel& getContinuePanel();
  CNihilityResultPanel& getResultPanel();
  CNihilityItemPanel& getItemPanel();
  CNihilityShowPanel& getShowPanel();

  // --- The way in
  void sendNihilityUnfinishedQueryRqst() { m_proxy.sendNihilityUnfinishedQueryRqst(); }
  void doNihilityHistoryRsp(const vmsg::CSNothingLandHistoryRsp& history);
  void onMyRank(int rank);
  bool getbIsContinue() const { return m_isContinue; }
  void setbIsContinue(bool isContinue) { m_isContinue = isContinue; }
  enum class Way { ON_FOOT, BY_AIR };
  // Unless the player lacks stamina or room: then he is told. A rush gen brings him by air anyway.
  void startFight(Way way = Way::ON_FOOT);
  void sendNihilityFightStartRqst() { m_proxy.sendNihilityFightStartRqst(m_isContinue); }
  void doNihilityStartRsp();

  // --- The run
  TowerRun& run() { return m_run; }
  // Both with the evolution skill's casts in the scene that reports.
  void sendNihilityMissonReportRqst(uint32_t evolutionUses) {
    m_proxy.sendNihilityMissonReportRqst(m_run.report(evolutionUses));
  }
  void sendNihilityFightEndRqst(uint32_t evolutionUses);
  void doNihilityEndRsp(const vmsg::CSNothingLandEndRsp& reply);
  const vmsg::CSNothingLandEndRsp& getEndRsp() const { return m_reply; }

  // --- News for the panel that is open
  void doQueryBagRsp();

private:
  CNihilityProxy m_proxy;
  TowerRun m_run;
  vmsg::CSNothingLandHistoryRsp m_history;
  vmsg::CSNothingLandEndRsp m_reply;
  bool m_isContinue = false;
  Way m_way = Way::ON_FOOT;
  OnDemand<CNihilityPanel> m_nihilityPanel;
  OnDemand<CNihilityGenPanel> m_genPanel;
  OnDemand<CNihilityContinuePanel> m_continuePanel;
  OnDemand<CNihilityResultPanel> m_resultPanel;
  OnDemand<CNihilityItemPanel> m_itemPanel;
  OnDemand<CNihilityShowPanel> m_showPanel;
};
