/*
 * Carries out the player's commands through the base class and sends shots, casts and walks on to
 * the other players. The side last told is kept in m_toldAim, and updateBtnState compares it with
 * the hero, so that a change without a button press is told too. Fire and casts also report his
 * position, and m_walkNews learns that he stands there.
 */
#include "Classes/game/guardact/GuardHeroControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/CityProxy.h"
#include "Classes/game/dailyact/DailyActControl.h"
#include "Classes/game/role/CMainHero.h"

using namespace eng;

namespace {
CityProxy& proxy() { return the<CityControl>().getProxy(); }
}  // namespace

void GuardHeroControl::tellAgain() {
  if (hero().checkIsDied()) the<DailyActControl>().getProxy().sendHitedRqst(0);
  if (hero().isShooting()) tellFire(true);
  m_walkNews.repeat();
}

void GuardHeroControl::updateBtnState() {
  HeroControl::updateBtnState();
  // Somebody still sees him firing, though he stopped without a release of the button, as after a
  // dodge.
  if (m_toldAim != 0 && hasCeasedFire()) tellFire(false);
  // After a cast he goes on by himself, and he may turn to somebody behind him.
  if (isFireHeld() && hero().isShooting() && m_toldAim != hero().facing()) tellFire(true);
  m_walkNews.look(hero());
}

// After a dodge he waits for the next press, though the button may still be held.
bool GuardHeroControl::hasCeasedFire() const {
  const bool isFree = hero().getMyState() == ActionState::IDLE || hero().IsWalking();
  return isFree && !hero().isShooting() && !isAboutToShoot();
}

void GuardHeroControl::mainHeroShoot() {
  if (hero().checkIsDied()) return;
  HeroControl::mainHeroShoot();
  tellFire(true);
}

void GuardHeroControl::mainHeroCeaseShoot() {
  HeroControl::mainHeroCeaseShoot();
  tellFire(false);
}

void GuardHeroControl::tellFire(bool begins) {
  // The facing doubles as the sign that he fires, since 0 is no side.
  m_toldAim = begins ? hero().facing() : 0;
  proxy().sendPlayerAtkRqst(begins, facing(), hero().position());
  m_walkNews.stands(hero());
}

void GuardHeroControl::castSkill(SkillButton::Kind kind) {
  hero().CastSkill(kind);
  // The cast may have been refused; then nobody is told.
  if (!hero().skills().isCasting()) return;
  proxy().sendPlayerSkillInSceneRqst(kind, facing(), hero().position());
  m_walkNews.stands(hero());
}

Point GuardHeroControl::facing() const { return {hero().facing(), 0}; }
