/*
 * Runs a ground figure from "emerge" to its idle "fly", and tests feet against the colliders of
 * one of its bones.
 */
#include "Classes/game/fight/ground/CBaseSceneItem.h"

#include "Classes/game/fight/rules/HitGeometry.h"

CBaseSceneItem::CBaseSceneItem(const std::string& figure, uint32_t party)
    : m_figure(eng::make<eng::Armature>(figure)), m_party(party) {
  add(m_figure);
  setSize(m_figure->size());
  setScale(kFigureScale);
}

bool CBaseSceneItem::reachesInto(const eng::Rect& area) const {
  const float half = size().width / 2;
  // Merely touching an edge does not count: an item at 90 with a half width of 10 stays outside an
  // area that starts at 100.
  return position().x + half > area.x && position().x - half < area.right();
}

bool CBaseSceneItem::covers(eng::Point feet) const {
  if (m_figure->currentMovement().empty()) return false;
  const eng::Bone* bone = m_figure->bone("body");
  // Without a "body" bone, the one named after the current movement serves, so the patch may
  // change with what is played.
  if (!bone) bone = m_figure->bone(m_figure->currentMovement());
  if (!bone) return false;
  const eng::Point joint = position() + bone->restPosition() * kFigureScale;
  return std::ranges::any_of(bone->contours(), [&](const eng::Contour& contour) {
    return CAnimationUtils::getColliderRect(contour, joint).contains(feet);
  });
}

void CBaseSceneItem::appear(bool fromStart) {
  if (fromStart) return Idle();
  playOnce("emerge", {this, &CBaseSceneItem::Idle});
}

void CBaseSceneItem::Idle() {
  // Drops the handler left by playOnce, which could otherwise call its follow-up again during the
  // loop.
  m_figure->onMovement(nullptr);
  if (m_figure->hasMovement("fly")) m_figure->play("fly", eng::Armature::Loop::Forever);
}

void CBaseSceneItem::playOnce(std::string_view movement, eng::Handler<> then) {
  if (!m_figure->hasMovement(movement)) return then();
  m_figure->onMovement({this, [then] { then(); }});
  m_figure->play(movement, eng::Armature::Loop::Once);
}

int groundZ(uint32_t modelType, float y) {
  constexpr uint32_t kStands = 1;
  return CInstanceUtils::GetZOrderByType(modelType == kStands ? Z_FIGURES : Z_GROUND, y);
}
