/*
 * Shows the player's bests and leads him on to a climb. Opening draws what is known at once and
 * asks the server for his rank and for an unfinished run. The start button then opens either the
 * offer to continue or the shop of gens, by the control's flag.
 */
#include "Classes/game/nihility/view/CNihilityPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/nihility/CNihilityControl.h"
#include "Classes/game/nihility/view/CNihilityContinuePanel.h"
#include "Classes/game/nihility/view/CNihilityGenPanel.h"
#include "Classes/game/rank/CRankControl.h"

using namespace eng;

namespace {
constexpr int kRanksShown = 1000;
}

void CNihilityPanel::onOpen() {
  updateUI();
  the<CRankControl>().setIsRankPanel(false);
  the<CRankControl>().sendRankQueryMyRankRqst(vmsg::RANK_ENDLESS);
  the<CNihilityControl>().sendNihilityUnfinishedQueryRqst();
  showLoading();
}

void CNihilityPanel::updateUI() {
  const vmsg::CSNothinglandInfo& bests = the<UserObj>().info.nihilityInfo;
  m_maxScore.show(bests.score());
  m_maxFloor.show(bests.floor());
  m_stamina.show(the<CGlobalCfg>().row().infinitemanual());
  // Neither rank widget is shown until updateRank() picks one of them.
  m_rank->setVisible(false);
  m_unranked->setVisible(false);
  guideShown();
}

void CNihilityPanel::updateRank(int rank) {
  // Ranks count from 0 but are shown from 1: 0 reads as 1 and 999 as 1000, while 1000 and negative
  // ones count as unranked.
  const bool isRanked = rank >= 0 && rank < kRanksShown;
  m_unranked->setVisible(!isRanked);
  m_rank->setVisible(isRanked);
  if (isRanked) m_rank.show(static_cast<uint64_t>(rank) + 1);
}

void CNihilityPanel::sendStart() {
  CNihilityControl& tower = the<CNihilityControl>();
  if (tower.getbIsContinue())
    tower.getContinuePanel().open();
  else
    tower.getGenPanel().open();
}

Node* CNihilityPanel::getGuideNodeByName(const std::string& name) {
  return name == "normal_challenge_btn" ? ifTappable(&*m_start) : nullptr;
}
