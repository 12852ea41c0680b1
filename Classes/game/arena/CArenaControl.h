#pragma once
// The arena, where the player fights copies of other players' heroes. Keeps the proxy, the data and
// the panels, takes the server's answers, and marks the city's entry.
//
// The way of a fight: the main panel opens the match panel, which searches; challenge() asks the
// server, whose answer enters CArenaFightScene; that calls reportFight(), and the result panel
// leads back to the city.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/arena/CArenaObj.h"
#include "Classes/game/arena/CArenaProxy.h"

class CArenaPanel;
class CArenaRankPanel;
class CArenaResultPanel;
class CArenaRulePanel;
class CArenaStartPanel;
class CExchangeInfoPanel;
class CExchangePanel;
class CMatchPanel;
class CRecordPanel;

class CArenaControl {
public:
  static constexpr unsigned kFightScene = 60001;

  CArenaProxy& getProxy() { return m_proxy; }
  const CArenaObj& getArenaObj() const { return m_obj; }

  // --- Panels
  CArenaPanel& getArenaPanel();
  CMatchPanel& getMatchPanel();
  CRecordPanel& getRecordPanel();
  CArenaRankPanel& getRankPanel();
  CArenaRulePanel& getRulePanel();
  CExchangePanel& getExchangePanel();
  void openExchangeInfoPanel(const vmsg::CSArenaStroeItem& offer, uint32_t index);
  CArenaStartPanel& getStartPanel();
  CArenaResultPanel& getResultPanel();

  // --- Requests

  // For the ranking of that level, and for the player's own place when it is his level.
  void sendQueryArenaArmyRankRqst(uint32_t level);
  // Against the one who was found, or the attacker of a record. Both tell the player when he may
  // not fight now.
  void challenge();
  void fightBack(const vmsg::CSArenaOneRecord& record);
  void reportFight(bool isWon);

  // --- The entry's marks
  bool hasFreeChallenge() const;
  void setHasNewRecord(bool hasNew);

  // --- Answers
  void doArenaQueryRsp(const vmsg::CSArenaQueryRsp& state);
  void doRecordRsp(const vmsg::CSArenaQueryRecordRsp& records);
  void doArenaRankRsp(const vmsg::CSRankQueryArenaArmyRankRsp& ranking);
  void doGetAwardRsp(uint32_t);
  void doBuyFightNumRsp(const vmsg::CSArenaBuyNumRsp& counts);
  void doCleanCDRsp();
  void doStoreInfoRsp(const vmsg::CSArenaStroeInfo& store);
  void doFindOpponentRsp(const vmsg::CSArenaFindOpponentRsp& found);
  void doFindOpponentRefused();
  void doArenaFightStartRsp(const vmsg::CSArenaStartFightRsp& fighters);
  void doArenaFightOverRsp(const vmsg::CSArenaEndFightRsp& gains);

private:
  void notifyArenaFreeChallenge() const;

  CArenaProxy m_proxy;
  CArenaObj m_obj;
  OnDemand<CArenaPanel> m_arenaPanel;
  OnDemand<CMatchPanel> m_matchPanel;
  OnDemand<CRecordPanel> m_recordPanel;
  OnDemand<CArenaRankPanel> m_rankPanel;
  OnDemand<CArenaRulePanel> m_rulePanel;
  OnDemand<CExchangePanel> m_exchangePanel;
  OnDemand<CExchangeInfoPanel> m_exchangeInfoPanel;
  OnDemand<CArenaStartPanel> m_startPanel;
  OnDemand<CArenaResultPanel> m_resultPanel;
};
