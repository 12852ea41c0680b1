#pragma once
// A floor of the tower: three sections, each a level map drawn by lot, in one landscape. A section
// is won when its monsters are killed, or the one that its row names. The gold floor follows.

#include <vector>

#include "Classes/CfgDescCpp/NihilityMapLibCfg.pb.h"
#include "Classes/game/fight/scene/Section.h"
#include "Classes/game/nihility/CopterRush.h"
#include "Classes/game/nihility/TowerScene.h"

class CNihilityFightScene : public TowerScene {
public:
  // From 1.
  size_t currentStage() const { return m_stage + 1; }

  void onEntered() override;
  void handleEnemyDieCompleteEvent(CEnemy& monster) override;

private:
  // --- Loading and building
  void setMapRes() override;
  void loadMapBgRes() override;
  void prepAllStageRes();
  bool readMapOf(size_t stage);
  void initMonster() override;
  uint32_t monsterLevel() const override;

  // --- Running
  void startNihility();
  void brushMonsterLogic(float seconds) override;
  void payForKill(CEnemy& monster, const com::cfg::vo::NihilityMonsterShowCfg& look) override;
  void updatePackage();
  void checkWinLogic(uint32_t killedID);
  bool isCleared() const override { return m_isCleared; }
  void leaveByEdge() override;

  std::vector<com::cfg::vo::NihilityMapLibCfg> m_stages;  // those that have a map
  size_t m_stage = 0;
  Section m_section{*this};
  CopterRush m_rush{*this};
  uint32_t m_bossID = 0;
  bool m_isWon = false;
  uint32_t m_target = 0;     // whose death has won it; 0 when nobody was left
  bool m_isCleared = false;  // and he, or one of the last, has fallen
};
