#pragma once
// The gold floor that ends each floor of the tower: harmless monsters stream across it from right
// to left, and each that is caught pays coins by the floor's number. The hero comes with the
// magazines that the floor has left him. When he leaves it the server saves the run.

#include <vector>

#include "Classes/game/nihility/TowerScene.h"

class CNihilityGoldScene : public TowerScene {
public:
  void onEntered() override;

private:
  // A placement that still has monsters to release.
  struct Source {
    eng::Ref<CEnemyData> placement;
    std::optional<int> lastSecond;  // of its last release, or of the first frame
  };

  void initMonster() override;
  uint32_t monsterLevel() const override { return 1; }
  void takeOverMagazines();

  void brushMonsterLogic(float seconds) override;
  void initMonsterAddToStage(CEnemyData& placement);
  void checkMonsterOutStage();
  void payForKill(CEnemy& monster, const com::cfg::vo::NihilityMonsterShowCfg& look) override;
  bool isCleared() const override;
  void onCleared() override;
  void leaveByEdge() override;

  std::vector<Source> m_sources;
};
