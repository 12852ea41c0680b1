#pragma once
// A fight in the arena: two or three sections of one screen each, with a boss in each that must
// fall before the time is up. The other player's hero defends them, and comes back whenever he is
// killed. CArenaControl enters it and reports its end.

#include <vector>

#include "Classes/CfgDescCpp/ArenaMapLibCfg.pb.h"
#include "Classes/game/arena/fight/ArenaOpponent.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/Section.h"
#include "Classes/game/fight/scene/Victory.h"

class CArenaFightInfoLayout;

class CArenaFightScene : public CBaseFightScene {
public:
  CArenaFightScene();
  ~CArenaFightScene() override;

  std::optional<com::cfg::vo::MonsterCfg> monsterRow(const CEnemyData& placement) const override;
  bool checkArrowCondition(const CQStageEntity& fighter) const override;
  // The view reaches beyond the barrier.
  void setViewpointCenter(eng::Point point) override;

  void handleEnemyHurtEvent(CEnemy& monster) override;
  void handleEnemyDieMovementEvent(CEnemy& monster) override;
  void handleEnemyDieCompleteEvent(CEnemy& monster) override;
  void onEntered() override;

private:
  // --- Loading and building
  void setMapRes() override;
  void loadMonsterRes() override;
  void loadItemRes() override;
  void sortPlacements();
  bool initMainHero() override;
  void initMonster() override;
  eng::Ref<CEnemy> initOneMonster(CEnemyData& placement) override;
  void initSceneItem();
  void addBoss(CEnemyData& placement);
  void addBarriers();

  // --- Sections, counted from 1
  void beginStage(int stage);
  bool isLastStage() const { return m_stage >= m_stageCount; }
  eng::Rect groundOf(int stages) const;
  eng::Point opponentPlace() const;

  // --- Running and ending
  void brushMonsterLogic(float seconds) override;
  void brushMonsterSpecial(CEnemyData& placement);
  void handlePassLogic() override;
  void handleHeroKillValueChange(CEnemy& monster) override;
  void doWin();
  void handleGameOver() override;

  com::cfg::vo::ArenaMapLibCfg m_mapRow;
  int m_stageCount = 1;
  uint32_t m_monsterLevel = 0;
  std::vector<eng::Ref<CEnemyData>> m_opponentPlaces;  // one for each section
  std::vector<eng::Ref<CEnemyData>> m_bossPlacements;

  eng::Ref<CArenaFightInfoLayout> m_info;
  ArenaOpponent m_opponent{*this};
  Section m_section{*this};
  Victory m_victory{*this};
  std::vector<eng::Ref<CEnemy>> m_bosses;
  std::vector<eng::Ref<eng::Node>> m_barriers;

  int m_stage = 0;
  std::vector<uint32_t> m_requiredKills;  // what is left of them in this section
  bool m_isStageCleared = false;
  bool m_isStageBossHurt = false;
  uint32_t m_bossesKilled = 0;
  bool m_isWon = false;
};
