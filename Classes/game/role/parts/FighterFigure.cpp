/*
 * Swaps, scales, tints and animates the armature of one fighter, and hangs the life bar and shadow
 * beside it under the same node. The mirroring sign and the size are kept apart from the armature,
 * and applyScale() writes both into it, so a new body takes over the facing and size of the old
 * one. Timed changes only set a target or a remaining time, and update() carries them on frame by
 * frame. setBody() has to succeed before addBarAndShadow(), which measures the body.
 */
#include "Classes/game/role/parts/FighterFigure.h"

#include <algorithm>

#include "Classes/basic/tool/TableNames.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

constexpr float kBarAboveHead = 30;
constexpr int kBarZ = -9;
constexpr int kShadowZ = -10;
constexpr float kGrowSeconds = 0.5f;
constexpr float kTintSeconds = 0.1f;

}  // namespace

bool FighterFigure::setBody(const std::string& name, bool isDrawnLookingLeft) {
  const Ref<Armature> body = Armature::find(name);
  if (!body) {
    logOnce("[error]the figure %s of a fighter is not loaded", name.c_str());
    return false;
  }
  if (m_body) m_body->removeFromParent();
  m_body = body;
  m_isDrawnLookingLeft = isDrawnLookingLeft;
  m_fighter.add(m_body);
  m_fighter.setSize(m_body->size());
  applyScale();
  return true;
}

void FighterFigure::addBarAndShadow() {
  m_bar = make<CBloodBar>("share/fight_hp.png", "share/fight_hp_bg.png");
  // Cancels the fighter's own scale as it is at this call, so the bar keeps its picture size.
  m_bar->setScale(1 / m_fighter.scale());
  m_bar->setPosition(0, GetBloodPosY());
  m_fighter.add(m_bar, kBarZ);

  m_shadow = make<Sprite>("share/shadow.png");
  // Half as wide as the body: a body of 120 and a picture of 80 give 60 / 80 = 0.75. The lower
  // limit of 1 prevents a division by zero.
  m_shadow->setScaleX(m_body->size().width / 2 / std::max(m_shadow->size().width, 1.0f));
  m_fighter.add(m_shadow, kShadowZ);
}

float FighterFigure::GetBloodPosY() const {
  const Bone* const bone = m_body ? m_body->bone("blood") : nullptr;
  return bone ? bone->restPosition().y : top() + kBarAboveHead;
}

void FighterFigure::showBar(bool isShown) {
  if (m_bar) m_bar->setVisible(isShown);
}

void FighterFigure::showShadow(bool isShown) {
  if (m_shadow) m_shadow->setVisible(isShown);
}

// --- Movements

bool FighterFigure::play(std::string_view movement, Loop loop, float speed) {
  if (!has(movement)) return false;
  m_body->play(movement, loop);
  m_body->setSpeed(speed);
  return true;
}

const std::string& FighterFigure::movement() const {
  static const std::string none;
  return m_body ? m_body->currentMovement() : none;
}

bool FighterFigure::playsAny(std::string_view partOfName) const {
  return movement().find(partOfName) != std::string::npos;
}

float FighterFigure::seconds(const MovementData& movement, int frames) {
  return movement.speed > 0
             ? static_cast<float>(frames) / Armature::kFramesPerSecond / movement.speed
             : 0;
}

// --- Facing, size and tint

void FighterFigure::face(float x) {
  // The facing is 1 or -1, so a product below zero means the other side. An x of 0 keeps the
  // facing.
  if (x * m_facing >= 0) return;
  m_facing = -m_facing;
  applyScale();
}

Point FighterFigure::scaleOnMap() const {
  return m_body ? Point{m_body->scaleX(), m_body->scaleY()} * m_fighter.scale() : Point{};
}

void FighterFigure::growTo(float size) {
  m_targetSize = size;
  // The speed is set so that any distance takes the same time: from 1 to 1.5 it is 0.5 / 0.5 = 1
  // per second.
  m_growth = std::abs(size - m_size) / kGrowSeconds;
}

void FighterFigure::applyScale() {
  if (!m_body) return;
  m_body->setScaleX(m_size * (m_isDrawnLookingLeft ? -m_facing : m_facing));
  m_body->setScaleY(m_size);
}

void FighterFigure::tint(Color color) {
  if (m_body) m_body->setColor(color);
  m_tintLeft = kTintSeconds;
}

void FighterFigure::resetColor() {
  if (m_body) m_body->setColor(kWhite);
  m_tintLeft = 0;
}

void FighterFigure::update(float seconds) {
  if (m_tintLeft > 0 && (m_tintLeft -= seconds) <= 0) resetColor();
  if (m_size == m_targetSize) return;
  // The clamp lands exactly on the target in the last step, which the comparison above relies on.
  // At 1.45, with a target of 1.5 and a step of 0.1, the range is 1.35 to 1.55 and the result 1.5.
  m_size = std::clamp(m_targetSize, m_size - m_growth * seconds, m_size + m_growth * seconds);
  applyScale();
}

Ref<Armature> FighterFigure::makeEffect(const std::string& name) {
  const Ref<Armature> effect = isNamed(name) ? Armature::find(name) : nullptr;
  if (!effect) return nullptr;
  if (!effect->hasMovement("fly")) {
    logOnce("error!!! animation %s has no action fly!", name.c_str());
    return nullptr;
  }
  effect->play("fly", Loop::Once);
  // The handler removes the figure at whichever movement event comes first. The caller has to add
  // the figure to a node.
  effect->onMovement(
      [](Armature& done, MovementEvent, const std::string&) { done.removeFromParent(); });
  return effect;
}
