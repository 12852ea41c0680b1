/*
 * Plays the hero's arrival as a chain in which each step starts the next when it ends. The sky
 * layer comes first, then the helicopter's "downfly", the drop of the hero, its "upfly" and the
 * flight away, after which the caller's handler runs. The hero stays hidden from the start until
 * the drop. The helicopter's place is taken anew from his position at each step.
 */
#include "Classes/game/nihility/CopterRush.h"

#include "Classes/basic/widget/Effects.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/nihility/view/CopterEffLayer.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/actions/Actions.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr int kSkyZ = -1;  // below the HUD's boxes
constexpr float kCopterScale = 1.2f;
constexpr float kAboveHero = 80;
constexpr int kBehindHero = 10;
constexpr float kSecondsToLeave = 1;

}  // namespace

void CopterRush::loadBrushRes() {
  m_scene.loader().loadFigure("monster", kCopter);
  for (const CopterEffLayer::Target& target : CopterEffLayer::analyseInfo())
    m_scene.loader().loadFigure("monster", target.avatar);
}

void CopterRush::startCopterEff(Handler<> then) {
  m_then = std::move(then);
  m_scene.getMainHero().setVisible(false);
  const Ref<CopterEffLayer> sky = make<CopterEffLayer>(kSky, kCopter);
  sky->AddEventListener(CopterEffLayer::COPTER_FLY_OUT_EVENT, {this, &CopterRush::startCopterFly});
  m_scene.hud().layer().add(sky, kSkyZ);
  sky->start();
}

void CopterRush::startCopterFly() {
  m_scene.getMainHero().ForceIdle();
  play("downfly", &CopterRush::dropHero);
}

void CopterRush::dropHero() {
  m_scene.getMainHero().setVisible(true);
  play("upfly", &CopterRush::copterFlyOut);
}

// Plays one movement and hands on to the next step through the member given. The helicopter gets a
// z 10 below the hero's, so he is drawn in front of it: at a hero's z of 50 it has 40.
void CopterRush::play(const char* movement, void (CopterRush::*next)()) {
  if (Armature* const copter =
          playOnce(*m_scene.getSceneForeground(), kCopter, hoverPlace(),
                   m_scene.getMainHero().z() - kBehindHero, {this, next}, movement))
    copter->setScale(kCopterScale);
}

void CopterRush::copterFlyOut() {
  const Ref<Armature> copter = make<Armature>(kCopter);
  copter->play("standfly", Armature::Loop::Forever);
  copter->setScale(kCopterScale);
  copter->setPosition(hoverPlace());
  m_scene.getSceneForeground()->add(copter, m_scene.getMainHero().z() - kBehindHero);

  const Point hero = m_scene.getMainHero().position();
  const Point away{hero.x, view().visibleSize().height - hero.y + copter->size().height};
  // The steps run in order: one second of flight, the caller's handler, then the removal of the
  // node.
  copter->run(
      sequence({make<MoveTo>(kSecondsToLeave, away),
                make<Call>(Handler<Node&>{this, [this] { m_then(); }}), make<RemoveSelf>()}));
}

Point CopterRush::hoverPlace() const {
  return m_scene.getMainHero().position() + Point{0, kAboveHero};
}
