#pragma once
// The second lesson: a small stage by its row of FightGuideMapCfg, with all controls and real
// enemies. Unlike in a stage the hero walks from section to section by himself while the view
// follows, and however it ends, he goes on to the city.

#include <optional>

#include "Classes/basic/tool/Watched.h"
#include "Classes/game/fight/SectionFightScene.h"

class CFightGuideMapScene : public SectionFightScene {
public:
  CFightGuideMapScene() { m_isKillEffectOn = false; }

  void onEntered() override;
  void update(float seconds) override;
  void setViewpointCenter(eng::Point point) override;
  void handleHeroKilledEvent() override { handleFailLogic(); }

private:
  // --- Building
  void setMapRes() override;
  void initMap() override;
  bool initMainHero() override;
  void initMonster() override { beginStage(); }
  eng::Point entryTarget() const;

  // --- Running
  void brushMonsterLogic(float seconds) override;
  float stageTime() const override;
  void handlePassLogic() override;
  void checkFightTipShow();
  void nextStage();
  void passStageViewChange(float seconds);
  void delPreStage();

  // --- Ending
  void handleSuccessLogic() override { handleGameOver(); }
  void handleGameOver() override;

  Watched<eng::Node> m_fightTip;
  // The view's middle while it catches up with the hero in a new section.
  std::optional<float> m_viewChangeX;
};
