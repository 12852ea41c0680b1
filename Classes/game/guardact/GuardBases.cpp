/*
 * Gives a lane its base figure when the server says that the base stands, and plays the figure's
 * death when it falls. The scene's foreground holds the figure, while the lane's slot merely
 * watches it. A figure leaves the stage by itself once its movement completes.
 */
#include "Classes/game/guardact/GuardBases.h"

#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/rules/HitGeometry.h"
#include "Classes/game/guardact/GuardMonsters.h"

using namespace eng;

namespace {
constexpr uint32_t kFirstBasePlace = 5;  // only its height counts
constexpr float kPlaceFromTop = 500;     // without one on the map
constexpr float kPartOfWidth = 0.25f;    // from the ground's left end
}  // namespace

void GuardBases::setState(uint32_t lane, uint32_t state) {
  if (lane >= m_bases.size()) return;
  if (state == rules::BASE_STANDS) addBossByIdx(lane);
  if (state == rules::BASE_DOWN || state == rules::BASE_FALLING) bossArmBoom(lane);
}

void GuardBases::addBossByIdx(uint32_t lane) {
  // The server may repeat that the base stands; a second figure must not be put over the first.
  if (m_bases[lane]) return;
  const Ref<Armature> base = make<Armature>(kFigure);
  const float y =
      numberedPlace(m_scene, kFirstBasePlace + lane).value_or(m_scene.placeOf(0, kPlaceFromTop)).y;
  base->setPosition(base->size().width * kPartOfWidth, y);
  base->onMovement([](Armature& played, MovementEvent event, const std::string&) {
    if (event == MovementEvent::Complete) played.removeFromParent();
  });
  m_scene.getSceneForeground()->add(base, CInstanceUtils::GetZOrderByType(Z_FIGURES, y));
  base->play("stand", Armature::Loop::Forever);
  m_bases[lane] = base.get();
}

void GuardBases::bossArmBoom(uint32_t lane) {
  Armature* const base = m_bases[lane].get();
  // The fall may be told twice, as falling and as down; the second notice must not start "die"
  // afresh.
  if (base && base->currentMovement() == "stand") base->play("die", Armature::Loop::Once);
}
