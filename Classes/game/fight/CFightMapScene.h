#pragma once
// The fight of a stage: normal, elite or daily, as CFightObj says. The hero clears the map section
// by section, with a companion if he has brought one. A win earns stars by its time; the time
// limit, his death and giving up lose it. Either way the server is told, and CFightControl takes
// its answer.

#include "Classes/game/fight/SectionFightScene.h"
#include "Classes/game/fight/scene/SectionWalk.h"

class CFightMapScene : public SectionFightScene {
public:
  ~CFightMapScene() override;

  void onEntered() override;

private:
  // --- Building
  void loadHeroRes() override;
  void initMap() override;
  void initMonster() override;
  void initFriend();

  // --- Running
  void handlePassLogic() override;
  void handleHeroKillValueChange(CEnemy& monster) override;
  void checkShowGoTip();
  void checkNextStage();

  // --- Ending
  void handleSuccessLogic() override;
  void handleGameOver() override;
  void report();
  void doNormalWarHideAward();
  void doDailyInstanceOver();

  SectionWalk m_walk{*this};
  uint32_t m_stars = 0;
};
