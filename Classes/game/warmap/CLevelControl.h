#pragma once
// Leads into a stage and out of it, and keeps the panels on that way: entering, the choice of a
// companion, sweeps, the pause, supplies, and the results. The data are in CLevelObj, the map in
// WarMapControl.

#include <string>

#include "Classes/ProtoDescCpp/CSFriendMsg.pb.h"
#include "Classes/ProtoDescCpp/CSWarMapMsg.pb.h"
#include "Classes/basic/tool/OnDemand.h"

class CBuyMedicalPanel;
class CFailPanel;
class CFillBulletPanel;
class CLevelEnterPanel;
class CPausePanel;
class CRelivePanel;
class CResultPanel;
class CSweepInfoPanel;
class EliteWarEntryPanel;
class FriendHelpPanel;
class WarSweepInfoPanel;

class CLevelControl {
public:
  CLevelControl();
  ~CLevelControl();

  // --- Panels
  CLevelEnterPanel& getEnterPanel();
  EliteWarEntryPanel& getEliteWarEntryPanel();
  FriendHelpPanel& getFriendHelpPanel();
  CSweepInfoPanel& getSweepInfoPanel();
  WarSweepInfoPanel& getWarSweepInfoPanel();
  CPausePanel& getPausePanel();
  CRelivePanel& getRelivePanel();
  CFillBulletPanel& getFillBulletPanel();
  CBuyMedicalPanel& getBuyMedicalPanel();
  CResultPanel& getResultPanel();
  CFailPanel& getFailPanel();
  // The stage's scene has gone: so do its result and failure panels.
  void releasePanel();

  std::string getWinTypeStr(uint32_t stage) const;

  // --- The way in: the hero's values are fetched first, then the stage is started.
  // With the friend of that id; 0 is alone.
  void enterStage(uint32_t stage, uint32_t friendUin = 0);
  void enterEliteStage(uint32_t stage);
  void doInviteFriendFightRsp(const vmsg::CSInviteFriendFightRsp& reply);
  void startStage();
  void startEliteStage();
  void doStartRsp(const vmsg::CSWarMapStartRsp& admitted);
  void doStartEliteRsp(const vmsg::CSStartEliteWarMapRsp& admitted);

  // --- Sweeps
  void sweep(uint32_t stage, uint32_t rounds);
  void doSweepRsp(const vmsg::CSSweepWarRsp& sweep);
  void doSweepRefused();
  void doSweepEliteRsp(const vmsg::CSSweepEliteWarRsp& sweep);

  // --- News for the panels that are open
  void doBuyFightCntRsp(const vmsg::CSBuyInstanceRsp& bought);
  void doQueryBagRsp();
  void doReliveRsp();
  void doBuyItemRsp();
  void doQueryFriendLstRsp();

private:
  void leaveForStage(unsigned sceneID);

  OnDemand<CLevelEnterPanel> m_enterPanel;
  OnDemand<EliteWarEntryPanel> m_eliteEntryPanel;
  OnDemand<FriendHelpPanel> m_friendHelpPanel;
  OnDemand<CSweepInfoPanel> m_sweepInfoPanel;
  OnDemand<WarSweepInfoPanel> m_eliteSweepInfoPanel;
  OnDemand<CPausePanel> m_pausePanel;
  OnDemand<CRelivePanel> m_relivePanel;
  OnDemand<CFillBulletPanel> m_fillBulletPanel;
  OnDemand<CBuyMedicalPanel> m_buyMedicalPanel;
  OnDemand<CResultPanel> m_resultPanel;
  OnDemand<CFailPanel> m_failPanel;
};
