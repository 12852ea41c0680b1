#pragma once
// Turns what the player does with the pad and the buttons into what the hero does, and hands the
// hero to the AI for an auto fight. A mode that must hear or change any of it derives from this
// class, and makes it in CBaseFightScene::makeControl().

#include "Classes/basic/map/HudLayer.h"
#include "Classes/game/fight/hud/SkillButton.h"

class CBaseFightScene;
class CMainHero;

class HeroControl : public eng::Object, public HudLayerDelegate {
public:
  explicit HeroControl(CBaseFightScene& scene) : m_scene(scene) {}

  // Connects the HUD with him.
  void steer(CMainHero& hero);
  // Every frame: fire that was pressed while he could not shoot begins as soon as he can, and the
  // buttons follow his energy.
  virtual void updateBtnState();

  // --- The pad
  void didChangeDirectionTo(HudLayer&, eng::Point direction) override { move(direction); }
  void isHoldingDirection(HudLayer&, eng::Point direction) override { move(direction); }
  void simpleDPadTouchEnded(HudLayer&) override;

  // --- The buttons
  virtual void fireBtnEvent(bool isPressed);
  virtual void mainHeroShoot();
  virtual void mainHeroCeaseShoot();
  // He has another weapon in his hand, and the player's finger may still be on the button.
  void goOnShooting();
  virtual void handleSkillClickEvent(SkillButton::Kind kind);
  // One of his bullets has hit.
  void handleHeroEPAddEvent();

  // --- Auto fight
  void startAutoFight();
  void doCancelHeroAutoFight();
  bool isAutoFighting() const { return m_isAutoFighting; }

  // --- When the scene moves him itself
  // He stands still, and neither the player nor the auto fight steers him until he is handed back.
  void takeOver();
  void handBack();
  bool isTakenOver() const { return m_isTakenOver; }
  // For good: the fight is decided.
  void letGo();

protected:
  CMainHero& hero() const;
  bool isFireHeld() const { return m_isFireHeld; }
  // The button is down, and he begins as soon as he can.
  bool isAboutToShoot() const { return m_isFireHeldWhileBlocked; }

  CBaseFightScene& m_scene;

private:
  // Called when he is free to cast. He first turns round if needTurnBackForSkill() says so.
  virtual void castSkill(SkillButton::Kind kind);
  void connectButtons();
  void connectHero();
  void move(eng::Point direction);
  void pullTrigger();
  void autoBtnEvent();

  bool m_isFireHeld = false;
  bool m_isFireHeldWhileBlocked = false;
  bool m_isAutoFighting = false;
  bool m_isTakenOver = false;
};
