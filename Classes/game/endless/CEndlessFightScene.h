#pragma once
// The fight of the endless mode: wave after wave on two screens of ground, before a landscape that
// is drawn by lot. Time and kills make the score, waves the coins, and bosses may carry a package.
// There is no win and no revival: it ends when the hero falls or the player gives up.

#include <array>

#include "Classes/game/endless/Waves.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/Section.h"

class CFightEndlessScoreUI;
class CFightEndlessWaveUI;

class CEndlessFightScene : public CBaseFightScene {
public:
  static constexpr unsigned kSceneID = 20001;  // its row in the scene table

  CEndlessFightScene();
  ~CEndlessFightScene() override;

  const Waves& waves() const { return m_waves; }
  Loadout& loadout() override;

  void onEntered() override;
  // A kill counts when the monster has fallen.
  void handleEnemyDieMovementEvent(CEnemy&) override {}
  void handleEnemyDieCompleteEvent(CEnemy& monster) override;
  void handleHeroKilledEvent() override { doHeroDieFail(); }

private:
  // --- Building
  void setMapRes() override;
  void loadMonsterRes() override;
  void initMap() override;
  void initMapUI() override;
  bool initMainHero() override;
  void initMonster() override;

  // --- Running
  void brushMonsterLogic(float seconds) override { m_waves.update(seconds); }
  void handlePassLogic() override;
  void nextStage();
  uint32_t score() const;
  uint32_t coins() const;
  void handleGameOver() override;

  Waves m_waves{*this};
  Section m_props{*this};
  eng::Ref<CFightEndlessScoreUI> m_scoreBox;
  eng::Ref<CFightEndlessWaveUI> m_waveBox;
  std::array<uint32_t, 4> m_kills{};  // by monster type, from 1
  uint32_t m_packages = 0;
};
