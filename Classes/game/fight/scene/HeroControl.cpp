/*
 * Turns touches on the pad and the buttons into orders for the main hero. steer connects
 * everything; from then on the handlers decide by the hero's state and two modes whether an order
 * counts. In auto fight the AI moves him and the pad is ignored; when he is taken over, the scene
 * moves him and the buttons do nothing for him. A held trigger that could not fire is remembered
 * and tried again by updateBtnState.
 */
#include "Classes/game/fight/scene/HeroControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/scene/Aim.h"
#include "Classes/game/fight/scene/EventValue.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/HeroWeapons.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/fight/scene/Supplies.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/role/CMainHero.h"

using namespace eng;

namespace {
constexpr int kAutoFightIsForVIPsText = 807;
}

CMainHero& HeroControl::hero() const { return m_scene.getMainHero(); }

void HeroControl::steer(CMainHero& hero) {
  m_scene.hud().pad().setDelegate(this);
  m_scene.weapons().handTo(hero);
  connectButtons();
  connectHero();
}

void HeroControl::connectButtons() {
  FightHud& hud = m_scene.hud();
  const auto fireTouched = [this](ui::Widget&, ui::TouchPhase phase) {
    // Only the beginning of a touch counts as a press; any other phase but a move releases the
    // trigger, so a cancelled touch does not leave it held.
    if (phase != ui::TouchPhase::Moved) fireBtnEvent(phase == ui::TouchPhase::Began);
  };
  hud.fireButton().onTouch({this, fireTouched});
  for (const SkillButton::Kind kind : FightHud::kSkillKinds)
    hud.skillButton(kind).AddEventListener(SkillButton::SKILL_BTN_CLICK_EVENT,
                                           {this, [this, kind] { handleSkillClickEvent(kind); }});

  // A finger that was down before he was taken over would open a panel that nobody can reach.
  const auto whileHeObeys = [this](ui::Widget& button, auto act) {
    // The state is asked at the moment of the tap, not when the button is connected.
    button.onTap({this, [this, act] {
                    if (!hero().IsDizzy() && !m_isTakenOver) act();
                  }});
  };
  whileHeObeys(hud.autoButton(), [this] { autoBtnEvent(); });
  whileHeObeys(hud.pauseButton(), [this] { m_scene.handlePauseClick(); });
  whileHeObeys(hud.changeWeaponButton(), [this] { m_scene.weapons().autoChangeNextWeapon(); });
  whileHeObeys(hud.medicineButton(), [this] { m_scene.supplies().doMedicalBtnClick(); });
}

void HeroControl::connectHero() {
  const auto countCast = [this](const std::string&, Object* skill) {
    // The event fires for other skills too; only the one with the hero's evolution skill id is
    // counted.
    if (eventValue(skill) == hero().getObj().EvolutionSkillID) ++m_scene.tally().evolutionUses;
  };
  const auto rewardDodge = [this] {
    hero().AddBuff(ConstHelper(CONST_DASH_BUFF), hero().id(), true);
  };
  hero().AddEventListener(CMainHero::HERO_CAST_SKILL_EVENT, {this, countCast});
  hero().AddEventListener(CMainHero::HERO_DASH_COMPLETE_EVENT, {this, rewardDodge});
}

void HeroControl::updateBtnState() {
  // Tries again a shot that was blocked, so that the player need not press anew once the hero can
  // shoot.
  if (m_isFireHeldWhileBlocked) pullTrigger();
  the<CFightObj>().setEp(hero().getEP());
  m_scene.hud().showUsableSkills(hero());
}

// --- The pad

void HeroControl::move(Point direction) {
  if (m_scene.isFightPaused() || m_isAutoFighting) return;
  // When the enemies call for a turn, a shooting hero turns and goes on shooting instead of simply
  // walking.
  if (hero().isShooting() && needTurnBack(hero(), m_scene.roster().getStageEntities()))
    return hero().turnBackShooting(direction);
  hero().stateChangeByMove(direction);
}

void HeroControl::simpleDPadTouchEnded(HudLayer&) {
  if (!m_isAutoFighting) hero().stateChangeByReleaseHud();
}

// --- The buttons

void HeroControl::fireBtnEvent(bool isPressed) {
  // The release is handled before the check for dizziness; otherwise a trigger let go by a dizzy
  // hero would stay held. A press while he is dizzy is dropped.
  if (!isPressed) return mainHeroCeaseShoot();
  if (!hero().IsDizzy()) mainHeroShoot();
}

void HeroControl::mainHeroShoot() {
  m_isFireHeld = true;
  pullTrigger();
}

void HeroControl::pullTrigger() {
  // Set before the checks, so that leaving early keeps the shot owed. m_isFireHeld tells that the
  // trigger is held, this flag that the hero has not yet begun to shoot for it.
  m_isFireHeldWhileBlocked = true;
  if (!hero().IsShootable()) return;
  if (needTurnBack(hero(), m_scene.roster().getStageEntities()))
    hero().turnBackShooting();
  else
    hero().stateChangeByAttack(true);
  m_isFireHeldWhileBlocked = !hero().isShooting();  // first he kicks who stands before him
}

void HeroControl::goOnShooting() {
  if (m_isFireHeld) mainHeroShoot();
}

void HeroControl::mainHeroCeaseShoot() {
  m_isFireHeld = m_isFireHeldWhileBlocked = false;
  // In auto fight the AI decides about shooting, so only the flags are cleared.
  if (!m_isAutoFighting) hero().stateChangeByAttack(false);
  m_scene.weapons().cancelshowBulletOutTip();
}

void HeroControl::handleSkillClickEvent(SkillButton::Kind kind) {
  if (!hero().IsAttackable() || m_isTakenOver) return;
  if (kind != SkillButton::DODGE) return castSkill(kind);
  if (hero().isBackDashable()) hero().BackDash();
}

void HeroControl::castSkill(SkillButton::Kind kind) {
  // The button's kind serves as the index of the skill, so the order of SkillButton::Kind and that
  // of the hero's skills must agree.
  const CQSkillCell* const skill = hero().skills().GetSkillByIdx(kind);
  if (!skill) return;
  // An aura needs no direction; for any other skill he may first have to turn towards his target.
  const bool isAimed = skill->Cfg.triggertype() != SKILL_TRIGGER_AURA;
  if (isAimed && needTurnBackForSkill(hero(), m_scene.roster().getStageEntities()))
    hero().turnAround();
  hero().CastSkill(kind);
}

void HeroControl::handleHeroEPAddEvent() {
  const uint32_t gain = ConstHelper(CONST_ENERGY_GAIN);
  // The companion gets the same gain as the hero. The bars are drawn after both are set, so that
  // they show the new values.
  hero().setEP(hero().getEP() + gain);
  if (CMainHero* const companion = m_scene.roster().getFriend())
    companion->setEP(companion->getEP() + gain);
  m_scene.hud().showBars(hero());
  m_scene.hud().signs().updateHit();
}

// --- Auto fight

void HeroControl::autoBtnEvent() {
  if (the<UserObj>().info.VIPLv == 0)
    return the<CPopTipLayer>().ShowErrorStr(TextStr(kAutoFightIsForVIPsText));
  startAutoFight();
}

void HeroControl::startAutoFight() {
  // Must come before the flag is set: in auto fight mainHeroCeaseShoot no longer tells the hero to
  // stop.
  mainHeroCeaseShoot();
  m_isAutoFighting = true;
  hero().ForceIdle();
  hero().mind.AIType = AI_AUTO_HERO;
  hero().setIsControlledByAI(true);
  m_scene.hud().addAutoFightLayer({this, &HeroControl::doCancelHeroAutoFight});
}

void HeroControl::doCancelHeroAutoFight() {
  // The exchange makes a second call harmless: without an auto fight nothing happens.
  if (!std::exchange(m_isAutoFighting, false)) return;
  m_scene.hud().removeAutoFightLayer();
  hero().setIsControlledByAI(false);
  // While the scene moves him, forcing him to idle would break off that movement.
  if (!m_isTakenOver) hero().ForceIdle();
}

// --- When the scene moves him itself

void HeroControl::takeOver() {
  m_isTakenOver = true;
  m_scene.hud().setAtkBtnEnable(false);
  // The AI is switched off but m_isAutoFighting stays as it is, so handBack can return him to the
  // AI or to the player, whichever had him before.
  hero().setIsControlledByAI(false);
  mainHeroCeaseShoot();
  hero().ForceIdle();
}

void HeroControl::handBack() {
  m_isTakenOver = false;
  m_scene.hud().setAtkBtnEnable(true);
  hero().setIsControlledByAI(m_isAutoFighting);
}

void HeroControl::letGo() {
  // Auto fight ends first, so that a later handBack would not give him to the AI again. If he is
  // taken over already, he is not forced to idle a second time.
  doCancelHeroAutoFight();
  if (!m_isTakenOver) takeOver();
}
