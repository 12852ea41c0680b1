#pragma once
// The fight of a stage: normal, elite or daily, as CFightObj says. The hero clears the map section
// by section, with a companion if he has brought one. A win earns stars by its time; the time
// limit, his death and giving up lose it. Either way the server is told, and CFightControl takes
// its answer.

#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/StageRules.h"
#include "Classes/game/fight/scene/Section.h"
#include "Classes/game/fight/scene/SectionWalk.h"
#include "Classes/game/fight/scene/Victory.h"

class CFightMapScene : public CBaseFightScene {
public:
  ~CFightMapScene() override;

  void onEntered() override;
  void handleEnemyDieMovementEvent(CEnemy& monster) override;

  // From 1.
  uint32_t currentStage() const { return m_stage; }
  const Section& section() const { return m_section; }

private:
  // --- Building
  void loadHeroRes() override;
  void initMap() override;
  void initMapUI() override;
  void initMonster() override;
  void initFriend();

  // --- Running
  void brushMonsterLogic(float seconds) override;
  void handlePassLogic() override;
  void handleHeroKillValueChange(CEnemy& monster) override;
  float stageTime() const { return fightTime() - m_stageStartTime; }
  bool isLastStage() const { return m_stage >= m_rules.stageCount; }
  void checkShowGoTip();
  void checkNextStage();
  void enterStage(uint32_t stage);
  void beginStage();

  // --- Ending
  bool checkWinLogic(uint32_t killedID) const;
  void win(CEnemy* lastKill);
  void handleSuccessLogic();
  void handleGameOver() override;
  void report();
  void doNormalWarHideAward();
  void doDailyInstanceOver();

  StageRules m_rules;
  Section m_section{*this};
  SectionWalk m_walk{*this};
  Victory m_victory{*this};
  uint32_t m_stage = 0;
  float m_stageStartTime = 0;
  bool m_isStageStarted = false;  // the hero has passed its begin line
  uint32_t m_stars = 0;
};
