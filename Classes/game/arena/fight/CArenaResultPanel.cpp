/*
 * Fills the result screen after an arena fight and takes the player back to the city.
 */
#include "Classes/game/arena/fight/CArenaResultPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/city/CityControl.h"

void CArenaResultPanel::updateUI(bool isWon, const vmsg::CSArenaEndFightRsp& gains) {
  const vo::GlobalCfg& global = the<CGlobalCfg>().row();
  m_title->setPicture(isWon ? "arena_ui/victory_img.png" : "nihility_ui/fail_title.png");
  // The score change is read from the global table by outcome, and only its sign is added here.
  // Coins and medals come from the server's answer.
  m_score->setText(isWon ? "+" + intToString(global.arenawinscore())
                         : "-" + intToString(global.arenalosescore()));
  m_coins->setText("x" + intToString(gains.coinchange()));
  m_medals->setText("x" + intToString(gains.arenamoneychange()));
}

void CArenaResultPanel::leave() {
  close();
  the<CityControl>().returnToCity();
}
