#pragma once
// The leaderboards. Asks for them on behalf of the rankings' panel and of the fight modes' screens,
// keeps the last answer of each kind, and tells the screen that waits for it.
//
//   the<CRankControl>().setIsRankPanel(false);
//   the<CRankControl>().sendRankQueryRqst(vmsg::RANK_ENDLESS, 0, 49);

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/rank/CRankProxy.h"

class CRankPanel;

class CRankControl {
public:
  CRankPanel& getRankPanel();
  // Whether the rankings' panel asks from now on, or the screen of a fight mode.
  void setIsRankPanel(bool isRankPanel) { m_isRankPanel = isRankPanel; }

  void sendRankQueryRqst(uint32_t type, int first, int last) {
    m_proxy.sendRankQueryRqst(type, first, last);
  }
  void sendRankQueryMyRankRqst(uint32_t type) { m_proxy.sendRankQueryMyRankRqst(type); }
  void sendQueryAwardRankRqst() { m_proxy.sendQueryAwardRankRqst(); }
  void sendFetchRankAwardRqst(uint32_t type) { m_proxy.sendFetchRankAwardRqst(type); }

  // The last answers, whoever asked: each names its type.
  const vmsg::CSRankQueryRsp& getRankList() const { return m_list; }
  const vmsg::CSRankQueryMyRankRsp& getMyRank() const { return m_myRank; }
  const vmsg::CSAwardRankRsp& getAwards() const { return m_awards; }

  // --- The server's answers
  void doRankQueryRsp(const vmsg::CSRankQueryRsp& list);
  void doRankQueryMyRankRsp(const vmsg::CSRankQueryMyRankRsp& myRank);
  void doAwardRankRsp(const vmsg::CSAwardRankRsp& awards);

private:
  bool isForFightModes(uint32_t type) const { return type == vmsg::RANK_ENDLESS && !m_isRankPanel; }

  CRankProxy m_proxy;
  OnDemand<CRankPanel> m_panel;
  vmsg::CSRankQueryRsp m_list;
  vmsg::CSRankQueryMyRankRsp m_myRank;
  vmsg::CSAwardRankRsp m_awards;
  bool m_isRankPanel = false;
};
