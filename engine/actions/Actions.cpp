/*
 * Turns the elapsed part of an action into what the node shows: its visibility, a sprite frame, a
 * pattern of tiles. What must be known beforehand is taken in start(), so update() relies on a
 * start() before it. Eased wraps another timed action, keeps the time itself and hands the inner
 * update() a bent part.
 */
#include "engine/actions/Actions.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/graphics/Sprite.h"

namespace eng {

void Blink::start(Node& target) {
  TimedAction::start(target);
  m_wasVisible = target.isVisible();
}
void Blink::update(float part) {
  const float blinks = part * static_cast<float>(m_times);
  // A blink is hidden in its first half and shown in its second: with 2 times, part 0.1 gives 0.2,
  // hidden, and part 0.25 gives 0.5, shown.
  const bool shown = blinks - std::floor(blinks) >= 0.5f;
  target()->setVisible(part >= 1 ? m_wasVisible : shown);
}
void Blink::stop() {
  // Must come before the base stop(), which clears the target. A second stop() finds no target and
  // changes nothing.
  if (target()) target()->setVisible(m_wasVisible);
  TimedAction::stop();
}
Ref<Action> Blink::copy() const { return make<Blink>(duration(), m_times); }

Animate::Animate(FrameAnimation animation)
    : TimedAction(animation.secondsPerFrame * static_cast<float>(animation.frames.size())),
      m_animation(std::move(animation)) {}

void Animate::start(Node& target) {
  TimedAction::start(target);
  // One past the last index matches no frame, so update(0) sets the first picture at once.
  m_shown = m_animation.frames.size();
  update(0);
}

void Animate::update(float part) {
  const size_t count = m_animation.frames.size();
  auto* const sprite = dynamic_cast<Sprite*>(target());
  if (count == 0 || !sprite) return;
  // With 4 frames, part 0.5 gives index 2; part 1 gives 4, which is cut to 3.
  const size_t now = std::min(static_cast<size_t>(part * static_cast<float>(count)), count - 1);
  if (now == m_shown) return;
  m_shown = now;
  sprite->setFrame(m_animation.frames[now]);
}

Ref<Action> Animate::copy() const { return make<Animate>(m_animation); }

// --- Tiles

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
// Keeps the order of the tiles, so the same patterns come back in the opposite sequence.
Ref<Action> TileFade::reversed() const {
  return make<TileFade>(duration(), m_columns, m_rows, m_order, !m_appear);
}

// --- At once

void RemoveSelf::update(float) { target()->removeFromParent(); }
Ref<Action> RemoveSelf::copy() const { return make<RemoveSelf>(); }

void Call::update(float) { m_handler(*target()); }
Ref<Action> Call::copy() const { return make<Call>(m_handler); }

Ref<Action> Delay::copy() const { return make<Delay>(duration()); }

// --- Easings

namespace {

float eased(Ease ease, float rate, float t) {
  constexpr float s = 1.70158f;  // how far the back easings swing out
  constexpr float period = 0.3f;
  // The end must be exact: the elastic curve alone would give about 1.0005 here.
  if (t >= 1) return 1;
  const float u = t - 1;
  switch (ease) {
    case Ease::In:
      return std::pow(t, rate);
    case Ease::BackIn:
      // Falls below 0 before it rises: t = 0.5 gives about -0.088.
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

Eased::Eased(Ease ease, TimedAction* action, float rate)
    : TimedAction(action ? action->duration() : 0), m_ease(ease), m_rate(rate), m_action(action) {}

void Eased::start(Node& target) {
  TimedAction::start(target);
  if (m_action) m_action->start(target);
}

void Eased::update(float part) {
  // The inner action is only updated, never advanced, so its own clock plays no part.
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

// The curve stays the same; only the inner action is turned round.
Ref<Action> Eased::reversed() const {
  const Ref<Action> inner = m_action ? m_action->reversed() : nullptr;
  if (!inner) return nullptr;
  return make<Eased>(m_ease, dynamic_cast<TimedAction*>(inner.get()), m_rate);
}

}  // namespace eng
