/*
 * Searches for an opponent, shows him, and lets the player challenge him or search again. Each
 * search puts up the loading screen, which ends either in updateUI with the found opponent or in
 * giveUp.
 */
#include "Classes/game/arena/panels/CMatchPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/widget/HeroHead.h"
#include "Classes/game/arena/ArenaTexts.h"
#include "Classes/game/arena/CArenaControl.h"
#include "Classes/game/tips/TipControl.h"

namespace {
constexpr float kNameWidth = 560;
}  // namespace

CMatchPanel::CMatchPanel()
    : BasePanel("ui_v2/match_panel_ui.ExportJson", {.clickOutToClose = false}),
      GuideContainer(GUIDE_UI_ARENA_MATCH) {}

void CMatchPanel::initUI() {
  whenTapped(*m_challenge, [] { the<CArenaControl>().challenge(); });
  whenTapped("rematch_btn", &CMatchPanel::rematch);
}

// Hides the opponent of an earlier visit until the new answer is here. It searches without a cost
// check, since the arena panel makes that check before opening this one.
void CMatchPanel::onOpen() {
  m_opponent->setVisible(false);
  search();
}

void CMatchPanel::search() {
  the<CArenaControl>().getProxy().sendArenaFindOpponentRqst();
  showLoading({this, &CMatchPanel::giveUp});
}

void CMatchPanel::giveUp() {
  close();
  the<CommonDialog>().show(TextStr(TEXT_ARENA_NOBODY_FOUND));
}

void CMatchPanel::updateUI() {
  closeLoading();
  const CArenaObj& arena = the<CArenaControl>().getArenaObj();
  const vmsg::CSArenaFindOpponentRsp& found = arena.found();

  m_opponent->setVisible(true);
  // Set first, so that the previous opponent's portrait is not left standing.
  m_head->setPicture("share/default_head.png");
  showHeroHead(m_head, found.showid());
  setFittedText(*m_name, found.name(), kNameWidth);
  m_level->setText(CArenaObj::levelNameOf(found.score()));
  m_power->setText(intToString(found.fightpower()));
  // The price of the next search may have changed with this one.
  updateMatchCost();
  guideShown();
}

void CMatchPanel::updateMatchCost() {
  m_matchCost->setText(matchCostText(the<CArenaControl>().getArenaObj()));
}

void CMatchPanel::rematch() {
  // A further search has its price, so it starts only when CoinCostTip agrees.
  if (the<TipControl>().CoinCostTip(the<CArenaControl>().getArenaObj().nextMatchCost())) search();
}

eng::Node* CMatchPanel::getGuideNodeByName(const std::string& name) {
  return name == "hand_btn" ? ifTappable(&*m_challenge) : nullptr;
}
