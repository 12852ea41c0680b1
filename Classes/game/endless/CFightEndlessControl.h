#pragma once
// The endless mode: waves of monsters until the hero falls. The player comes from the ranking to
// the panel that sells gens, and from there into CEndlessFightScene. Then the chest opens, and the
// result follows.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/endless/CFightEndlessProxy.h"
#include "Classes/game/endless/gens/RunBoosts.h"

class CFightEndlessRankPanel;
class CFightEndlessResultPanel;
class CFightEndlessShowPanel;
class CStrengthenPanel;

class CFightEndlessControl {
public:
  CFightEndlessControl();
  ~CFightEndlessControl();

  CFightEndlessRankPanel& getEndlessRankPanel();
  CStrengthenPanel& getStrengthenPanel();
  CFightEndlessShowPanel& getShowPanel();
  CFightEndlessResultPanel& getResultPanel();

  // --- The answers of the ranking that this mode shares with the tower
  void onRankList();
  void onMyRank(int rank);

  // --- The run
  void sendEndlessStartRqst() { m_proxy.sendEndlessStartRqst(); }
  void doEndlessStartRsp();
  RunBoosts& boosts() { return m_boosts; }
  void sendEndlessEndRqst(const vmsg::CSInfiniteEndRqst& run);
  void doInfiniteEnd(const vmsg::CSInfiniteEndRsp& reply);

  // --- How the last one went
  uint32_t getScore() const { return static_cast<uint32_t>(m_run.score()); }
  uint32_t getCoin() const { return m_run.coin(); }
  uint32_t getMaxScore() const { return static_cast<uint32_t>(m_reply.maxscore()); }
  const vmsg::CSInfiniteEndRsp& getEndRsp() const { return m_reply; }

private:
  CFightEndlessProxy m_proxy;
  RunBoosts m_boosts;
  vmsg::CSInfiniteEndRqst m_run;
  vmsg::CSInfiniteEndRsp m_reply;
  OnDemand<CFightEndlessRankPanel> m_rankPanel;
  OnDemand<CStrengthenPanel> m_strengthenPanel;
  OnDemand<CFightEndlessShowPanel> m_showPanel;
  OnDemand<CFightEndlessResultPanel> m_resultPanel;
};
