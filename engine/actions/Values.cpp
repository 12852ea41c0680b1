// The actions that change one value of their node over time. All go through its virtual setters.
#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/actions/Actions.h"
#include "engine/nodes/Node.h"

namespace eng {
namespace {

float between(float from, float to, float part) { return from + (to - from) * part; }
Point between(Point from, Point to, float part) { return from + (to - from) * part; }
uint8_t betweenBytes(float from, float to, float part) {
  return static_cast<uint8_t>(std::lround(std::clamp(between(from, to, part), 0.0f, 255.0f)));
}

}  // namespace

// --- Place

void MoveTo::start(Node& target) {
  TimedAction::start(target);
  m_from = target.position();
}
void MoveTo::update(float part) { target()->setPosition(between(m_from, m_to, part)); }
Ref<Action> MoveTo::copy() const { return make<MoveTo>(duration(), m_to); }

void MoveBy::start(Node& target) {
  TimedAction::start(target);
  m_from = target.position();
}
void MoveBy::update(float part) { target()->setPosition(m_from + m_by * part); }
Ref<Action> MoveBy::copy() const { return make<MoveBy>(duration(), m_by); }
Ref<Action> MoveBy::reversed() const { return make<MoveBy>(duration(), m_by * -1); }

namespace {

void setScales(Node& node, Point scales) {
  if (scales.x == scales.y) return node.setScale(scales.x);
  node.setScaleX(scales.x);
  node.setScaleY(scales.y);
}

}  // namespace

void ScaleTo::start(Node& target) {
  TimedAction::start(target);
  m_from = {target.scaleX(), target.scaleY()};
}
void ScaleTo::update(float part) { setScales(*target(), between(m_from, m_to, part)); }
Ref<Action> ScaleTo::copy() const { return make<ScaleTo>(duration(), m_to.x, m_to.y); }

void ScaleBy::start(Node& target) {
  TimedAction::start(target);
  m_from = {target.scaleX(), target.scaleY()};
}
void ScaleBy::update(float part) {
  const Point to{m_from.x * m_by.x, m_from.y * m_by.y};
  setScales(*target(), between(m_from, to, part));
}
Ref<Action> ScaleBy::copy() const { return make<ScaleBy>(duration(), m_by.x, m_by.y); }
Ref<Action> ScaleBy::reversed() const {
  if (m_by.x == 0 || m_by.y == 0) return nullptr;
  return make<ScaleBy>(duration(), 1 / m_by.x, 1 / m_by.y);
}

void RotateTo::start(Node& target) {
  TimedAction::start(target);
  m_from = target.rotation();
}
void RotateTo::update(float part) { target()->setRotation(between(m_from, m_to, part)); }
Ref<Action> RotateTo::copy() const { return make<RotateTo>(duration(), m_to); }

void RotateBy::start(Node& target) {
  TimedAction::start(target);
  m_from = target.rotation();
}
void RotateBy::update(float part) { target()->setRotation(m_from + m_by * part); }
Ref<Action> RotateBy::copy() const { return make<RotateBy>(duration(), m_by); }
Ref<Action> RotateBy::reversed() const { return make<RotateBy>(duration(), -m_by); }

void CardTurn::update(float part) {
  const float degrees = m_from + m_by * part;
  target()->setTurn(std::cos(degrees * std::numbers::pi_v<float> / 180));
}
Ref<Action> CardTurn::copy() const { return make<CardTurn>(duration(), m_from, m_by); }
Ref<Action> CardTurn::reversed() const { return make<CardTurn>(duration(), m_from + m_by, -m_by); }

// --- Look

void FadeTo::start(Node& target) {
  TimedAction::start(target);
  m_from = target.opacity();
}
void FadeTo::update(float part) { target()->setOpacity(betweenBytes(m_from, m_to, part)); }
Ref<Action> FadeTo::copy() const { return make<FadeTo>(duration(), m_to); }

void FadeIn::update(float part) { target()->setOpacity(betweenBytes(0, 255, part)); }
Ref<Action> FadeIn::copy() const { return make<FadeIn>(duration()); }
Ref<Action> FadeIn::reversed() const { return make<FadeOut>(duration()); }

void FadeOut::update(float part) { target()->setOpacity(betweenBytes(255, 0, part)); }
Ref<Action> FadeOut::copy() const { return make<FadeOut>(duration()); }
Ref<Action> FadeOut::reversed() const { return make<FadeIn>(duration()); }

void TintTo::start(Node& target) {
  TimedAction::start(target);
  m_from = target.color();
}
void TintTo::update(float part) {
  target()->setColor({betweenBytes(m_from.r, m_to.r, part), betweenBytes(m_from.g, m_to.g, part),
                      betweenBytes(m_from.b, m_to.b, part)});
}
Ref<Action> TintTo::copy() const { return make<TintTo>(duration(), m_to); }

void Blink::start(Node& target) {
  TimedAction::start(target);
  m_wasVisible = target.isVisible();
}
void Blink::update(float part) {
  const float blinks = part * static_cast<float>(m_times);
  const bool shown = blinks - std::floor(blinks) >= 0.5f;
  target()->setVisible(part >= 1 ? m_wasVisible : shown);
}
void Blink::stop() {
  if (target()) target()->setVisible(m_wasVisible);
  TimedAction::stop();
}
Ref<Action> Blink::copy() const { return make<Blink>(duration(), m_times); }

void TileFade::update(float part) {
  if (auto* const tiled = dynamic_cast<TiledFill*>(target()))
    tiled->setTiles({m_columns, m_rows, m_order, m_appear ? 1 - part : part});
}
TileFade::TileFade(float duration, int columns, int rows, TileOrder order, bool appear)
    : TimedAction(duration),
      m_columns(std::max(columns, 1)),
      m_rows(std::max(rows, 1)),
      m_order(order),
      m_appear(appear) {}
Ref<Action> TileFade::copy() const {
  return make<TileFade>(duration(), m_columns, m_rows, m_order, m_appear);
}
Ref<Action> TileFade::reversed() const {
  return make<TileFade>(duration(), m_columns, m_rows, m_order, !m_appear);
}

// --- At once

void Show::update(float) { target()->setVisible(true); }
Ref<Action> Show::copy() const { return make<Show>(); }

void Hide::update(float) { target()->setVisible(false); }
Ref<Action> Hide::copy() const { return make<Hide>(); }

void RemoveSelf::update(float) { target()->removeFromParent(); }
Ref<Action> RemoveSelf::copy() const { return make<RemoveSelf>(); }

void Call::update(float) { m_handler(*target()); }
Ref<Action> Call::copy() const { return make<Call>(m_handler); }

Ref<Action> Delay::copy() const { return make<Delay>(duration()); }

// --- Easings

Eased::Eased(Ease ease, TimedAction* action, float rate)
    : TimedAction(action ? action->duration() : 0), m_ease(ease), m_rate(rate), m_action(action) {}

void Eased::start(Node& target) {
  TimedAction::start(target);
  if (m_action) m_action->start(target);
}

namespace {

float eased(Ease ease, float rate, float t) {
  constexpr float s = 1.70158f;  // how far the back easings swing out
  constexpr float period = 0.3f;
  if (t >= 1) return 1;
  const float u = t - 1;
  switch (ease) {
    case Ease::In:
      return std::pow(t, rate);
    case Ease::BackIn:
      return t * t * ((s + 1) * t - s);
    case Ease::BackOut:
      return 1 + u * u * ((s + 1) * u + s);
    case Ease::ElasticOut:
      return std::exp2(-10 * t) *
                 std::sin((t - period / 4) * 2 * std::numbers::pi_v<float> / period) +
             1;
  }
  return t;
}

}  // namespace

void Eased::update(float part) {
  if (m_action) m_action->update(eased(m_ease, m_rate, part));
}

void Eased::stop() {
  if (m_action) m_action->stop();
  TimedAction::stop();
}

Ref<Action> Eased::copy() const {
  const Ref<Action> inner = m_action ? m_action->copy() : nullptr;
  return make<Eased>(m_ease, static_cast<TimedAction*>(inner.get()), m_rate);
}

Ref<Action> Eased::reversed() const {
  const Ref<Action> inner = m_action ? m_action->reversed() : nullptr;
  if (!inner) return nullptr;
  return make<Eased>(m_ease, dynamic_cast<TimedAction*>(inner.get()), m_rate);
}

}  // namespace eng
