/*
 * Runs a fight through sections that lie side by side on one map. playBy() takes the rules from
 * the table, enterStage() and beginStage() open a section, and brushMonsterLogic() waits for the
 * hero at the begin line before it lets monsters come. A death goes through
 * handleEnemyDieMovementEvent(), which counts it and then looks for the win.
 */
#include "Classes/game/fight/SectionFightScene.h"

#include <algorithm>

#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/role/CEnemy.h"
#include "engine/base/Log.h"

using namespace eng;

void SectionFightScene::playBy(FightType type, uint32_t rowID) {
  enterStage(1);
  const auto rules = StageRules::of(type, rowID);
  if (!rules) {
    log("[error]%s, stage %u has no row", typeName().c_str(), rowID);
    return failLoading();
  }
  m_rowID = rowID;
  m_rules = *rules;
  // Beyond the map's end there is no ground.
  const auto stagesOfMap = static_cast<uint32_t>(getMap().stageAt(getMap().MapW - 1));
  // A row with 6 sections on a map with ground for 4 is played as 4, so that isLastStage() can
  // come true.
  m_rules.stageCount = std::min(m_rules.stageCount, stagesOfMap);
}

// --- Sections

Rect SectionFightScene::getStageRect() const {
  const auto width = static_cast<float>(getMap().stageWidth());
  // Sections count from 1: with a width of 1000 the third begins at x 2000.
  return {width * static_cast<float>(m_stage - 1), 0, width, getWalkHeight()};
}

void SectionFightScene::enterStage(uint32_t stage) {
  m_stage = stage;
  restartStageClock();
  setViewBounds(getStageRect());
}

void SectionFightScene::beginStage() {
  m_isStageStarted = false;
  m_section.begin(static_cast<int>(m_stage));
}

bool SectionFightScene::areMonstersAhead() const {
  return m_section.monstersLeft() > 0 && roster().getMonsterNumOnStage() == 0;
}

void SectionFightScene::brushMonsterLogic(float) {
  m_section.checkBrushSceneItem();
  if (m_isStageStarted) return m_section.brushMonster(stageTime(), m_rules.bossID);

  // The crossing is noticed once, so the tip shows once, and monsters come from the next call on.
  m_isStageStarted = m_section.isHeroPastBeginLine();
  if (m_isStageStarted) hud().signs().showStageTip(m_rowID, m_stage);
}

// --- Kills

uint32_t SectionFightScene::idOf(const CEnemy& monster) {
  return static_cast<uint32_t>(monster.getMonsterObj()->Id);
}

void SectionFightScene::handleEnemyDieMovementEvent(CEnemy& monster) {
  dropLoot(monster);
  // Counts the kill in m_section, so it stands before checkWinLogic(), which asks how many are
  // left.
  handleHeroKillValueChange(monster);
  if (!isFightOver() && checkWinLogic(idOf(monster))) win(&monster);
}

void SectionFightScene::handleHeroKillValueChange(CEnemy& monster) {
  CBaseFightScene::handleHeroKillValueChange(monster);
  m_section.countKill(monster, stageTime());
}

bool SectionFightScene::checkWinLogic(uint32_t killedID) const {
  // This death wins in whichever section it happens, even with others still alive.
  if (m_rules.winType == WAR_WIN_KILL_BOSS && killedID == m_rules.winValue) return true;
  return isLastStage() && m_section.monstersLeft() == 0;
}

void SectionFightScene::win(CEnemy* lastKill) {
  m_victory.celebrate(lastKill, {this, &SectionFightScene::handleSuccessLogic});
}
