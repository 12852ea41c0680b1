#include "Classes/game/guardact/GuardBases.h"

#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/rules/HitGeometry.h"
#include "Classes/game/guardact/GuardMonsters.h"

using namespace eng;

namespace {
constexpr uint32_t kFirstBasePlace = 5;  // only its height counts
// They stand in a slant, so that none hides the one behind it.
constexpr float kFirstBaseX = rules::kDefenceLeftEnd + 40;
constexpr float kSlant = 30;
}  // namespace

void GuardBases::setState(uint32_t lane, uint32_t state) {
  if (lane >= m_bases.size()) return;
  if (state == rules::BASE_STANDS) addBossByIdx(lane);
  if (state == rules::BASE_DOWN || state == rules::BASE_FALLING) bossArmBoom(lane);
}

void GuardBases::addBossByIdx(uint32_t lane) {
  const auto place = numberedPlace(m_scene, kFirstBasePlace + lane);
  if (m_bases[lane] || !place) return;
  const Ref<Armature> base = make<Armature>(kFigure);
  base->setPosition(kFirstBaseX + kSlant * static_cast<float>(lane), place->y);
  base->onMovement([](Armature& played, MovementEvent event, const std::string&) {
    if (event == MovementEvent::Complete) played.removeFromParent();
  });
  m_scene.getSceneForeground()->add(base, CInstanceUtils::GetZOrderByType(Z_FIGURES, place->y));
  base->play("stand", Armature::Loop::Forever);
  m_bases[lane] = base.get();
}

void GuardBases::bossArmBoom(uint32_t lane) {
  Armature* const base = m_bases[lane].get();
  if (base && base->currentMovement() == "stand") base->play("die", Armature::Loop::Once);
}
