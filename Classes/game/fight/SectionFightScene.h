#pragma once
// The base of the fights that are won section by section, by the rules of a table's row: the stages
// and the second lesson. It lets a section's monsters come once the hero has passed its begin line,
// counts the kills and celebrates the win. How he gets from one section to the next, and what
// follows a win, is the mode's business.

#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/StageRules.h"
#include "Classes/game/fight/scene/Section.h"
#include "Classes/game/fight/scene/Victory.h"

class SectionFightScene : public CBaseFightScene {
public:
  // From 1.
  uint32_t currentStage() const { return m_stage; }
  const Section& section() const { return m_section; }

  // The current section, also while the view bounds reach beyond it.
  eng::Rect getStageRect() const override;
  void handleEnemyDieMovementEvent(CEnemy& monster) override;

protected:
  // In initMap(): enters the first section. Without that row the fight is not entered.
  void playBy(FightType type, uint32_t rowID);
  const StageRules& rules() const { return m_rules; }

  // Moves the view bounds there and starts its clock; beginStage() then fills it.
  void enterStage(uint32_t stage);
  void beginStage();
  void restartStageClock() { m_stageStartTime = fightTime(); }
  // What the monsters' delays are held against.
  virtual float stageTime() const { return fightTime() - m_stageStartTime; }
  // The hero has passed its begin line.
  bool isStageStarted() const { return m_isStageStarted; }
  bool isLastStage() const { return m_stage >= m_rules.stageCount; }
  // Nobody is here, and yet the section is not cleared.
  bool areMonstersAhead() const;

  void brushMonsterLogic(float seconds) override;
  void handleHeroKillValueChange(CEnemy& monster) override;
  static uint32_t idOf(const CEnemy& monster);

  void win(CEnemy* lastKill);
  // When the win has been shown.
  virtual void handleSuccessLogic() = 0;

private:
  bool checkWinLogic(uint32_t killedID) const;

  StageRules m_rules;
  uint32_t m_rowID = 0;
  Section m_section{*this};
  Victory m_victory{*this};
  uint32_t m_stage = 0;
  float m_stageStartTime = 0;
  bool m_isStageStarted = false;
};
