#pragma once
// The scripted first fight of a new role. CFightGuideControl names the steps, and the scene shows
// them: harmless monsters walk in, wave by wave, and for each wave the player gets one more
// control. An overlay points at it whenever he does not use it. A placement's TouchId is its wave.

#include "Classes/game/fight/CBaseFightScene.h"

namespace com::cfg::vo {
class FightGuideCfg;
}
namespace eng::ui {
class Image;
}
class CFightGuideDialog;
class CFightGuideHud;
class CFightGuideLayout;

class CFightGuideScene : public CBaseFightScene {
public:
  CFightGuideScene();
  ~CFightGuideScene() override;
  void onEntered() override;

  // --- The steps
  // Takes away what the last one has shown.
  void clearStep();
  void showDialog(const com::cfg::vo::FightGuideCfg& step);
  void letMonstersIn();
  void beginFireLesson();
  // 1 is up, -1 down.
  void beginMoveFireLesson(float direction);
  void showMoveToGuide();
  void beginTrickLesson();
  void moveToEnd();

  eng::Ref<CEnemy> initOneMonster(CEnemyData& placement) override;
  bool checkArrowCondition(const CQStageEntity&) const override { return false; }

private:
  class Control;

  // --- Building
  void loadMonsterRes() override;
  eng::Ref<HeroControl> makeControl() override;
  void initMap() override;
  void initMapUI() override;
  bool initMainHero() override;
  void hideControls();

  // --- The player's fingers
  bool isFireHeld() const;
  void handleFingers(bool isPressed);
  void showFireGuide();
  void showMoveFireGuide();
  void showSkillGuide();
  CFightGuideLayout& addGuide();
  void removeGuide();
  void showRemark(const std::string& name);
  void handlePassLogic() override;

  // --- The waves
  void brushMonsterLogic(float seconds) override;
  void onMonsterArrived();
  void handleHeroKillValueChange(CEnemy& monster) override;
  void finishWave();
  void handleTransitionMidEvent();
  void handleGiveUpLogic() override;

  eng::Ref<CFightGuideDialog> m_dialog;
  eng::Ref<CFightGuideLayout> m_overlay;
  eng::Ref<CFightGuideHud> m_stick;
  eng::Ref<eng::ui::Image> m_remark;
  int m_wave = 0;
  int m_walkingIn = 0;     // also those still to come
  int m_monstersMade = 0;  // they come in a row
  int m_monstersLeft = 0;
};
