/*
 * Leads the player into a tower run and out again, and keeps the run, its history and the final
 * answer while the scenes change. The history decides between going on and starting afresh;
 * startFight makes its checks and remembers the way; doNihilityStartRsp then sets up m_run before
 * the floor's scene is entered. At the end m_run is reported, and the answer updates UserObj and
 * opens the result.
 */
#include "Classes/game/nihility/CNihilityControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/endless/gens/GenControl.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/nihility/view/CNihilityContinuePanel.h"
#include "Classes/game/nihility/view/CNihilityGenPanel.h"
#include "Classes/game/nihility/view/CNihilityItemPanel.h"
#include "Classes/game/nihility/view/CNihilityPanel.h"
#include "Classes/game/nihility/view/CNihilityResultPanel.h"
#include "Classes/game/nihility/view/CNihilityShowPanel.h"
#include "Classes/game/tips/PrizeChecks.h"

namespace {

constexpr int kRackFullText = 219;

}  // namespace

// The header only forward-declares the panels; here their types are complete.
CNihilityControl::CNihilityControl() = default;
CNihilityControl::~CNihilityControl() = default;

CNihilityPanel& CNihilityControl::getNihilityPanel() { return m_nihilityPanel.get(); }
CNihilityGenPanel& CNihilityControl::getGenPanel() { return m_genPanel.get(); }
CNihilityContinuePanel& CNihilityControl::getContinuePanel() { return m_continuePanel.get(); }
CNihilityResultPanel& CNihilityControl::getResultPanel() { return m_resultPanel.get(); }
CNihilityItemPanel& CNihilityControl::getItemPanel() { return m_itemPanel.get(); }
CNihilityShowPanel& CNihilityControl::getShowPanel() { return m_showPanel.get(); }

void CNihilityControl::doQueryBagRsp() { m_itemPanel.ifOpen(&CNihilityItemPanel::updateUI); }

// --- The way in

void CNihilityControl::doNihilityHistoryRsp(const vmsg::CSNothingLandHistoryRsp& history) {
  m_history = history;
  // A score of 0 stands for no unfinished run, so doNihilityStartRsp will begin a new one unless
  // setbIsContinue says otherwise.
  m_isContinue = history.score() != 0;
  BasePanel::closeLoading();
}

void CNihilityControl::onMyRank(int rank) {
  m_nihilityPanel.ifOpen(&CNihilityPanel::updateRank, rank);
}

void CNihilityControl::startFight(Way way) {
  if (!requireStamina(the<CGlobalCfg>().row().infinitemanual())) return;
  if (the<CFireArmsObj>().isWeaponBagFull())
    return the<CommonDialog>().show(TextStr(kRackFullText));
  if (!requireRoomInBag()) return;

  // Kept for doNihilityStartRsp, which runs when the server has answered. It is set only after the
  // checks, so a refused start leaves it alone.
  m_way = way;
  BasePanel::showLoading();
  the<CFightControl>().beginFight(FightType::TOWER);
}

void CNihilityControl::doNihilityStartRsp() {
  BasePanel::closeLoading();
  m_continuePanel.ifOpen(&BasePanel::close);
  m_genPanel.ifOpen(&BasePanel::close);
  m_itemPanel.ifOpen(&BasePanel::close);
  m_nihilityPanel.ifOpen(&BasePanel::close);
  if (m_isContinue) {
    m_run.resume(m_history);
  } else {
    m_run.begin(the<GenControl>().getGenInfo());
    // The floors that a rush gen skips are his, even if he never reaches the next gold floor.
    if (m_run.getNeedRush()) sendNihilityMissonReportRqst(0);
  }
  // Raised after the test above, so that going by air alone sends no early report; only a rush
  // that is already set after begin() does.
  if (m_way == Way::BY_AIR) m_run.setNeedRush();
  SceneManager::sharedSceneManager().enterScene(kFloorScene);
}

// --- The run

void CNihilityControl::sendNihilityFightEndRqst(uint32_t evolutionUses) {
  m_proxy.sendNihilityFightEndRqst(m_run.report(evolutionUses));
  BasePanel::showLoading();
}

void CNihilityControl::doNihilityEndRsp(const vmsg::CSNothingLandEndRsp& reply) {
  BasePanel::closeLoading();
  // Stored before the panel opens, so that getEndRsp gives this run's answer from then on.
  m_reply = reply;
  vmsg::CSNothinglandInfo bests;
  bests.set_score(reply.maxscore());
  bests.set_floor(reply.maxfloor());
  bests.set_maxfloorscore(reply.maxfloorscore());
  the<UserObj>().updateNihilityInfo(bests);
  getResultPanel().open();
}
