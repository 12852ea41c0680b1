/*
 * Keeps the newest answer of each kind and tells one screen that it has come. The answer is stored
 * before the call, because the rankings' panel reads it back from here. An endless ranking goes to
 * the fight modes unless the rankings' panel has claimed the answers; other types go to that
 * panel, if it is open.
 */
#include "Classes/game/rank/CRankControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/endless/CFightEndlessControl.h"
#include "Classes/game/rank/CRankPanel.h"

CRankPanel& CRankControl::getRankPanel() { return m_panel.get(); }

void CRankControl::doRankQueryRsp(const vmsg::CSRankQueryRsp& list) {
  m_list = list;
  if (isForFightModes(list.ranktype())) return the<CFightEndlessControl>().onRankList();
  m_panel.ifOpen(&CRankPanel::updateUI);
}

void CRankControl::doRankQueryMyRankRsp(const vmsg::CSRankQueryMyRankRsp& myRank) {
  m_myRank = myRank;
  if (isForFightModes(myRank.ranktype()))
    return the<CFightEndlessControl>().onMyRank(myRank.rank());
  m_panel.ifOpen(&CRankPanel::updateMyRank);
}

void CRankControl::doAwardRankRsp(const vmsg::CSAwardRankRsp& awards) {
  m_awards = awards;
  m_panel.ifOpen(&CRankPanel::updateGift);
}
