#include "Classes/game/guardact/GuardHeroControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/CityProxy.h"
#include "Classes/game/role/CMainHero.h"

using namespace eng;

namespace {
CityProxy& proxy() { return the<CityControl>().getProxy(); }
}  // namespace

Point GuardHeroControl::facing() const { return {hero().facing(), 0}; }

// --- The pad

void GuardHeroControl::didChangeDirectionTo(HudLayer& pad, Point direction) {
  HeroControl::didChangeDirectionTo(pad, direction);
  tellWalk(direction);
}

void GuardHeroControl::isHoldingDirection(HudLayer& pad, Point direction) {
  HeroControl::isHoldingDirection(pad, direction);
  tellWalk(direction);
}

void GuardHeroControl::tellWalk(Point direction) {
  if (!hero().IsWalkable()) return m_toldDirection.reset();
  if (std::exchange(m_toldDirection, direction) == direction) return;
  proxy().sendPlayerMoveRqst(direction * CityProxy::kDirectionScale, hero().position());
}

void GuardHeroControl::simpleDPadTouchEnded(HudLayer& pad) {
  HeroControl::simpleDPadTouchEnded(pad);
  m_toldDirection.reset();
  const Point headed = hero().getDstDirection();
  proxy().sendPlayerStopRqst(hero(), headed == Point{} ? headed : HudLayer::directionOf(headed));
}

// --- The buttons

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
  m_toldDirection.reset();
  proxy().sendPlayerAtkRqst(begins, facing(), hero().position());
}

void GuardHeroControl::castSkill(SkillButton::Kind kind) {
  hero().CastSkill(kind);
  if (hero().skills().isCasting())
    proxy().sendPlayerSkillInSceneRqst(kind, facing(), hero().position());
}
