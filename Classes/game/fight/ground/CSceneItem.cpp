/*
 * Carries a prop through its states by its figure's movements. Damage sets off a hurt movement,
 * and the end of that or of "emerge" leads back to stand, which picks the healthy or the injured
 * look. At no hit points "die" plays, and its end makes the prop FALLEN.
 */
#include "Classes/game/fight/ground/CSceneItem.h"

#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/tool/TableNames.h"
#include "Classes/game/fight/rules/HitPart.h"

namespace {

using Loop = eng::Armature::Loop;

}  // namespace

CSceneItem::CSceneItem(const Row& row, const CItemObj& placement)
    : m_row(row),
      m_placement(placement),
      m_figure(eng::make<eng::Armature>(row.itemres())),
      m_hp(row.hp()) {
  m_figure->setAnchor({0.5f, 0.5f});
  m_figure->onMovement({this, &CSceneItem::handleItemMoveCallEvent});
  add(m_figure);
  setSize(m_figure->size());
  setScale(kFigureScale);
  if (!play("emerge", Loop::Once)) stand();
}

eng::Size CSceneItem::getBlockSize() const {
  const uint32_t type = m_row.itemtype();
  if (type != SCENE_ITEM_DESTRUCTIBLE && type != SCENE_ITEM_BLOCK) return {};
  return CAnimationUtils::getBlockRect(*m_figure, "block").size();
}

bool CSceneItem::touches(const eng::Rect& box) const {
  const eng::Bone* body = m_figure->bone("body");
  if (!body) return false;
  return HitPart{body, {position() + body->restPosition(), {kFigureScale, kFigureScale}}}.touches(
      box);
}

void CSceneItem::age(float seconds) {
  m_age += seconds;
  const bool isOver = m_row.time() != 0 && m_age > static_cast<float>(m_row.time());
  // A fallen prop stays fallen; one in any other state expires.
  if (isOver && m_state != State::FALLEN) m_state = State::EXPIRED;
}

void CSceneItem::hurtWithDemage(int64_t damage) {
  // Relies on the order of State: DEAD, FALLEN and EXPIRED come last, and none of them takes
  // damage.
  if (m_row.itemtype() != SCENE_ITEM_DESTRUCTIBLE || m_state >= State::DEAD) return;
  showHurt();
  m_hp -= damage;
  if (m_hp <= 0) return die();
  if (isInjured()) stand();
}

void CSceneItem::stand() {
  m_state = isInjured() ? State::INJURED : State::HEALTHY;
  if (isInjured() && play("injured_stand", Loop::Forever)) return;
  play("healthy_stand", Loop::Forever);
}

void CSceneItem::showHurt() {
  // Hits during the shaking start neither sound nor movement again, but their damage still counts.
  if (m_state == State::HURTING) return;
  playNamedSound(m_row.hurtvoice());
  m_state = State::HURTING;
  if (isInjured() && play("injured_hurt", Loop::Once)) return;
  // Without a hurt movement no end would be reported, and the prop would stay HURTING.
  if (!play("healthy_hurt", Loop::Once)) stand();
}

void CSceneItem::die() {
  playNamedSound(m_row.dievoice());
  m_state = State::DEAD;
  play("die", Loop::Once);
}

void CSceneItem::handleItemMoveCallEvent(eng::Armature&, eng::MovementEvent event,
                                         const std::string& movement) {
  if (event != eng::MovementEvent::Complete) return;
  if (m_state < State::DEAD) return stand();
  if (movement == "die") m_state = State::FALLEN;
}

// False when the figure lacks the movement.
bool CSceneItem::play(std::string_view movement, Loop loop) {
  if (!m_figure->hasMovement(movement)) return false;
  m_figure->play(movement, loop);
  return true;
}
