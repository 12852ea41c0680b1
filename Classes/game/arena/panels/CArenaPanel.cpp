/*
 * Shows the arena's state as CArenaControl holds it and turns taps into requests or into other
 * panels. Opening the panel sends a query; the answer is stored in the arena object, and updateUI
 * then draws from there. The smaller update methods let a single part be redrawn after other
 * answers. Purchases ask for confirmation through TipControl, and their request is sent from the
 * callback. The loading screen put up by query is taken down in updateUI.
 */
#include "Classes/game/arena/panels/CArenaPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ArenaBuyNumCfgMaster.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/basic/widget/Badge.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/arena/ArenaTexts.h"
#include "Classes/game/arena/CArenaControl.h"
#include "Classes/game/arena/panels/CArenaRankPanel.h"
#include "Classes/game/arena/panels/CArenaRulePanel.h"
#include "Classes/game/arena/panels/CMatchPanel.h"
#include "Classes/game/arena/panels/CRecordPanel.h"
#include "Classes/game/arena/store/CExchangePanel.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/rank/CRankControl.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/rules/Arena.h"

using namespace eng;

namespace {

constexpr int kWinsNoun = 2017;
constexpr int kLossesNoun = 2018;

const CArenaObj& arena() { return the<CArenaControl>().getArenaObj(); }
CArenaProxy& proxy() { return the<CArenaControl>().getProxy(); }

void mark(ui::Button& button, bool isMarked) { showMark(button, isMarked, {0.4f, 0.32f}); }

}  // namespace

CArenaPanel::CArenaPanel()
    : BasePanel("ui_v2/arena_panel_ui.ExportJson",
                {.clickOutToClose = false, .backgroundImage = true, .moneyBar = true}),
      GuideContainer(GUIDE_UI_ARENA) {}

void CArenaPanel::initUI() {
  whenTapped("back_btn", &CArenaPanel::close);
  whenTapped("rule_btn", [] { the<CArenaControl>().getRulePanel().open(); });
  whenTapped("rank_btn", [] { the<CArenaControl>().getRankPanel().open(); });
  whenTapped("exchange_btn", [] { the<CArenaControl>().getExchangePanel().open(); });
  whenTapped(*m_records, &CArenaPanel::openRecords);
  // The loading screen goes up with the request, which keeps the player from claiming twice while
  // the answer is on its way.
  whenTapped(*m_claim, [] {
    proxy().sendArenaGetAwardRqst();
    showLoading();
  });
  whenTapped("buy_btn", &CArenaPanel::buyFight);
  whenTapped("clean_btn", &CArenaPanel::skipCoolDown);
  whenTapped(*m_match, &CArenaPanel::match);
}

// The player's rank is a request of its own, so its answer may come before or after the state;
// updateMyRank can fill it in separately.
void CArenaPanel::onOpen() {
  query();
  the<CRankControl>().sendRankQueryMyRankRqst(vmsg::RANK_ARENA);
}

// Also the handler of the countdown, so the state is fetched afresh from the server instead of
// being guessed here when the wait is over.
void CArenaPanel::query() {
  proxy().sendArenaQueryRqst();
  showLoading();
}

// --- Showing

void CArenaPanel::updateUI() {
  closeLoading();
  const vmsg::CSArenaQueryRsp& state = arena().state();
  m_emblem->setPicture("ui_v2/arena_lv/arena_lv_" + intToString(arena().level()) + ".png");
  m_levelName->setText(CArenaObj::levelNameOf(state.score()));
  m_score->setText(intToString(state.score()));
  m_record->setText(intToString(state.winnum()) + NounStr(kWinsNoun) + "/" +
                    intToString(state.losenum()) + NounStr(kLossesNoun));
  m_power->setText(std::to_string(the<UserObj>().info.fightPower));
  m_medals->setText(intToString(state.arenamoney()));
  // Marks the button while there are records. openRecords removes the mark as soon as the player
  // goes to look at them.
  mark(*m_records, !arena().records().empty());
  updateMyRank();
  updateNum();
  updateMatchCost();
  showAward();
  showCoolDown(state.remainfightcd());
  guideShown();
}

void CArenaPanel::updateMyRank() { m_rank->setText(myRankText(arena())); }

void CArenaPanel::updateNum() {
  m_fightsLeft->setText(intToString(arena().fightsLeft()) + "/" +
                        intToString(rules::kFreeArenaFights));
  mark(*m_match, the<CArenaControl>().hasFreeChallenge());
}

void CArenaPanel::updateMatchCost() { m_matchCost->setText(matchCostText(arena())); }

void CArenaPanel::showAward() {
  m_awardCoins->setText(dailyAwardText(arena().level(), vmsg::THING_COIN));
  m_awardMedals->setText(dailyAwardText(arena().level(), vmsg::THING_ARENA_COIN));
  // The button and the picture for a claimed award exclude each other: one flag enables the first
  // and hides the second.
  const bool isPending = arena().state().ishavetodayaward();
  m_claim->setEnabled(isPending);
  m_claimed->setVisible(!isPending);
}

// While he has to wait, the skip area is enabled and the match button is not usable. With 0
// seconds this is reversed, and a countdown still running from an earlier answer is stopped.
void CArenaPanel::showCoolDown(uint32_t seconds) {
  const bool waits = seconds > 0;
  m_wait->setEnabled(waits);
  setUsable(*m_match, !waits);
  if (waits)
    m_coolDown.start(seconds);
  else
    stopCoolDown();
}

// --- Taps

void CArenaPanel::openRecords() {
  mark(*m_records, false);
  the<CArenaControl>().getRecordPanel().open();
}

// The price depends on how many fights were bought today: after 2 purchases the row for the 3rd is
// read. The dialog appears when the limit is reached or the table has no such row, which GetGold
// reports by a result other than 0.
void CArenaPanel::buyFight() {
  const uint32_t bought = arena().state().todaybuynum();
  const uint32_t most = arena().state().arenamaxbuycnt();
  uint32_t gold = 0;
  if (bought >= most ||
      the<CArenaBuyNumCfgMaster>().GetGold(static_cast<int>(bought + 1), gold) != 0)
    return the<CommonDialog>().show(TextStr(TEXT_ARENA_ALL_BOUGHT));
  // The check above guarantees that bought is below most, so the unsigned difference cannot wrap.
  // With 5 allowed and 2 bought, 3 are left.
  the<TipControl>().GoldCostTip(
      gold, [] { proxy().sendArenaBuyFightNumRqst(); }, TextStr(TEXT_ARENA_ASK_BUY_FIGHT),
      most - bought);
}

void CArenaPanel::skipCoolDown() {
  the<TipControl>().GoldCostTip(
      the<CGlobalCfg>().row().arenacleancdcost(), [] { proxy().sendCleanCDRqst(); },
      TextStr(TEXT_ARENA_ASK_SKIP_WAIT));
}

// Checks the fights first, so that a player without any is not asked about coins. No request is
// sent here: the match panel searches by itself when it opens.
void CArenaPanel::match() {
  if (arena().fightsLeft() == 0)
    return the<CPopTipLayer>().ShowErrorStr(TextStr(TEXT_ARENA_NO_FIGHTS));
  if (the<TipControl>().CoinCostTip(arena().nextMatchCost()))
    the<CArenaControl>().getMatchPanel().open();
}
