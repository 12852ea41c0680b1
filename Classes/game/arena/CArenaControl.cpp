/*
 * Connects the server's arena answers with the stored data, the panels and the marks on the city's
 * entry. Where an answer changes m_obj, that happens before the panels are updated, so they read
 * the new state. A fight goes from challenge() through doArenaFightStartRsp(), which enters the
 * scene, to reportFight() and doArenaFightOverRsp(), which shows the result. Several answers query
 * the arena state again, and that answer in turn renews the ranking and the free-challenge mark.
 */
#include "Classes/game/arena/CArenaControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ArenaLvCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/game/arena/ArenaTexts.h"
#include "Classes/game/arena/fight/CArenaResultPanel.h"
#include "Classes/game/arena/fight/CArenaStartPanel.h"
#include "Classes/game/arena/panels/CArenaPanel.h"
#include "Classes/game/arena/panels/CArenaRankPanel.h"
#include "Classes/game/arena/panels/CArenaRulePanel.h"
#include "Classes/game/arena/panels/CMatchPanel.h"
#include "Classes/game/arena/panels/CRecordPanel.h"
#include "Classes/game/arena/store/CExchangeInfoPanel.h"
#include "Classes/game/arena/store/CExchangePanel.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/CityProxy.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Arena.h"

namespace {

enum Mark { NEW_RECORD = 1, FREE_CHALLENGE = 2 };

}  // namespace

// --- Panels

CArenaPanel& CArenaControl::getArenaPanel() { return m_arenaPanel.get(); }
CMatchPanel& CArenaControl::getMatchPanel() { return m_matchPanel.get(); }
CRecordPanel& CArenaControl::getRecordPanel() { return m_recordPanel.get(); }
CArenaRankPanel& CArenaControl::getRankPanel() { return m_rankPanel.get(); }
CArenaRulePanel& CArenaControl::getRulePanel() { return m_rulePanel.get(); }
CExchangePanel& CArenaControl::getExchangePanel() { return m_exchangePanel.get(); }
CArenaStartPanel& CArenaControl::getStartPanel() { return m_startPanel.get(); }
CArenaResultPanel& CArenaControl::getResultPanel() { return m_resultPanel.get(); }

void CArenaControl::openExchangeInfoPanel(const vmsg::CSArenaStroeItem& offer, uint32_t index) {
  m_exchangeInfoPanel.get().open();
  m_exchangeInfoPanel.get().setInfo(offer, index);
}

// --- Requests

void CArenaControl::sendQueryArenaArmyRankRqst(uint32_t level) {
  const CArenaLvCfgMaster& levels = the<CArenaLvCfgMaster>();
  const auto* const row = levels.GetOneCfg(static_cast<int>(level));
  if (!row) return;
  // A row's score is used as the top of its level, so the range begins one above the top of the
  // level below. With tops of 100 and 200, level 2 asks for 101 to 200, and level 1 for 0 to 100.
  const auto* const below = level > 1 ? levels.GetOneCfg(static_cast<int>(level) - 1) : nullptr;
  m_proxy.sendQueryArenaArmyRankRqst(row->score(), below ? below->score() + 1 : 0,
                                     rules::kArenaRankRows,
                                     level == m_obj.level() ? the<UserObj>().info.uin : 0);
}

void CArenaControl::challenge() {
  if (m_obj.fightsLeft() == 0) return the<CommonDialog>().show(TextStr(TEXT_ARENA_NO_FIGHTS));
  m_proxy.sendArenaStartFightRqst(m_obj.getOpponentUin());
  // The loading cover stays until doArenaFightStartRsp() takes it away.
  BasePanel::showLoading();
}

void CArenaControl::fightBack(const vmsg::CSArenaOneRecord& record) {
  // The cooldown is checked before setFightBack(), so a refusal here leaves the stored opponent as
  // he was. Afterwards challenge() sends the uin that setFightBack() has just stored.
  if (m_obj.state().remainfightcd() > 0)
    return the<CommonDialog>().show(TextStr(TEXT_ARENA_COOLS_DOWN));
  m_obj.setFightBack(record);
  challenge();
}

void CArenaControl::reportFight(bool isWon) {
  // The result has to be kept here, because doArenaFightOverRsp() reads it back for the result
  // panel; the answer itself is passed on only for the gains.
  m_obj.setIsMyWin(isWon);
  m_proxy.sendArenaEndFightRqst(m_obj.getOpponentUin(), isWon, m_obj.fightBackTime());
  BasePanel::showLoading();
}

// --- Marks

bool CArenaControl::hasFreeChallenge() const {
  // Before the first state arrives its counts are all zero, which could pass for unused fights
  // without a cooldown; isReceived() rules that out.
  return m_obj.isReceived() && m_obj.fightsLeft() > 0 && m_obj.state().remainfightcd() == 0;
}

void CArenaControl::notifyArenaFreeChallenge() const {
  // The mark is pushed with false as well, so it also goes out when the last fight is used or a
  // cooldown begins.
  the<NotificationControl>().pushNotification(ENTRY_ARENA, FREE_CHALLENGE, hasFreeChallenge());
}

void CArenaControl::setHasNewRecord(bool hasNew) {
  the<NotificationControl>().pushNotification(ENTRY_ARENA, NEW_RECORD, hasNew);
}

// --- Answers

void CArenaControl::doArenaQueryRsp(const vmsg::CSArenaQueryRsp& state) {
  m_obj.setArenaInfo(state);
  m_arenaPanel.ifOpen(&CArenaPanel::updateUI);
  m_matchPanel.ifOpen(&CMatchPanel::updateMatchCost);
  // The level comes from the score stored above, so this request has to follow setArenaInfo().
  sendQueryArenaArmyRankRqst(m_obj.level());
  notifyArenaFreeChallenge();
}

void CArenaControl::doRecordRsp(const vmsg::CSArenaQueryRecordRsp& records) {
  // The comparison needs the old list, so it comes before setRecordInfo() replaces it. With 5
  // records stored, 7 received set the mark and 5 clear it. While nothing is stored, a list that
  // is not empty counts as new.
  setHasNewRecord(records.recordlst_size() > m_obj.records().size());
  m_obj.setRecordInfo(records);
  m_recordPanel.ifOpen(&CRecordPanel::updateUI);
}

void CArenaControl::doArenaRankRsp(const vmsg::CSRankQueryArenaArmyRankRsp& ranking) {
  // An answer without a valid place keeps the earlier one, for instance when another level's
  // ranking was requested with uin 0.
  if (ranking.has_myarmyrank() && ranking.myarmyrank() >= 0) m_obj.setMyRank(ranking.myarmyrank());
  m_arenaPanel.ifOpen(&CArenaPanel::updateMyRank);
  m_rankPanel.ifOpen(&CArenaRankPanel::updateUI, ranking);
}

void CArenaControl::doGetAwardRsp(uint32_t) {
  // The award is marked as taken at once, without waiting for the answer to the query that
  // follows.
  m_obj.doGetAwardInfo();
  m_proxy.sendArenaQueryRqst();
}

void CArenaControl::doBuyFightNumRsp(const vmsg::CSArenaBuyNumRsp& counts) {
  m_obj.setBuyNumInfo(counts);
  m_arenaPanel.ifOpen(&CArenaPanel::updateNum);
  notifyArenaFreeChallenge();
}

void CArenaControl::doCleanCDRsp() {
  // Only the panel's countdown stops here. The remaining cooldown in m_obj, which fightBack()
  // checks, changes with the answer to the query.
  m_arenaPanel.ifOpen(&CArenaPanel::stopCoolDown);
  m_proxy.sendArenaQueryRqst();
}

void CArenaControl::doStoreInfoRsp(const vmsg::CSArenaStroeInfo& store) {
  m_obj.setStoreInfo(store);
  m_exchangePanel.ifOpen(&CExchangePanel::updateUI);
  m_exchangeInfoPanel.ifOpen(&CExchangeInfoPanel::follow, store);
}

void CArenaControl::doFindOpponentRsp(const vmsg::CSArenaFindOpponentRsp& found) {
  m_obj.setFindInfo(found);
  m_matchPanel.ifOpen(&CMatchPanel::updateUI);
  // The search has raised today's match count in m_obj, so the price of the next one may differ.
  m_arenaPanel.ifOpen(&CArenaPanel::updateMatchCost);
}

void CArenaControl::doFindOpponentRefused() { m_matchPanel.ifOpen(&CMatchPanel::close); }

void CArenaControl::doArenaFightStartRsp(const vmsg::CSArenaStartFightRsp& fighters) {
  BasePanel::closeLoading();
  // The details must be stored before the scene is entered, since its loading reads the opponent
  // from m_obj.
  m_obj.setFightStartInfo(fighters);
  m_matchPanel.ifOpen(&CMatchPanel::close);
  m_recordPanel.ifOpen(&CRecordPanel::close);
  m_arenaPanel.ifOpen(&CArenaPanel::close);
  m_proxy.sendArenaQueryRqst();
  the<CityControl>().getProxy().stopOSD();
  SceneManager::sharedSceneManager().enterScene(kFightScene);
}

void CArenaControl::doArenaFightOverRsp(const vmsg::CSArenaEndFightRsp& gains) {
  BasePanel::closeLoading();
  getResultPanel().open();
  getResultPanel().updateUI(m_obj.getIsMyWin(), gains);
}
