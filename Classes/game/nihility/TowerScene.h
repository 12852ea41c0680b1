#pragma once
// The base of the tower's two scenes, the floor and the gold floor. Both count into the run, show
// it in a box, let the hero walk off to the right when they are won, and end the run when he falls
// or the player gives up.

#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/SectionWalk.h"

class CFightEndlessScoreUI;
class TowerRun;
namespace com::cfg::vo {
class NihilityMonsterShowCfg;
}

class TowerScene : public CBaseFightScene {
public:
  TowerScene();
  ~TowerScene() override;

  std::optional<com::cfg::vo::MonsterCfg> monsterRow(const CEnemyData& placement) const override;
  void handleEnemyDieMovementEvent(CEnemy& monster) override;
  void handleCoinEndEvent() override { updateCoin(); }
  Loadout& loadout() override;

protected:
  static TowerRun& towerRun();
  CFightEndlessScoreUI& scoreBox() const { return *m_scoreBox; }
  void updateCoin();

  // --- What the two do differently
  virtual uint32_t monsterLevel() const = 0;
  // Its pickup and its score are given already.
  virtual void payForKill(CEnemy& monster, const com::cfg::vo::NihilityMonsterShowCfg& look) = 0;
  // The hero may walk on.
  virtual bool isCleared() const = 0;
  virtual void onCleared() {}
  // The hero has walked to the right edge.
  virtual void leaveByEdge() = 0;

  void initMap() override;
  void initMapUI() override;
  void startUpdate() override;
  void handlePassLogic() override;
  void handleGameOver() override;
  // The run goes on in that one.
  void goOnIn(unsigned sceneID);

  SectionWalk m_walk{*this};

private:
  eng::Ref<CFightEndlessScoreUI> m_scoreBox;
};
