// The actions that drive sprites and progress nodes.
#include "engine/actions/Actions.h"
#include "engine/graphics/ProgressNode.h"
#include "engine/graphics/Sprite.h"

namespace eng {

Animate::Animate(FrameAnimation animation)
    : TimedAction(animation.secondsPerFrame * static_cast<float>(animation.frames.size())),
      m_animation(std::move(animation)) {}

void Animate::start(Node& target) {
  TimedAction::start(target);
  // No frame has this index, so a restarted action sets its first picture again even if it ended
  // on that one.
  m_shown = m_animation.frames.size();
  update(0);
}

void Animate::update(float part) {
  const size_t count = m_animation.frames.size();
  auto* const sprite = dynamic_cast<Sprite*>(target());
  // The empty list must be ruled out before count - 1, which would wrap around.
  if (count == 0 || !sprite) return;
  const size_t now = std::min(static_cast<size_t>(part * static_cast<float>(count)), count - 1);
  // Many updates fall within one frame; the sprite is touched only when the index moves on.
  if (now == m_shown) return;
  m_shown = now;
  sprite->setFrame(m_animation.frames[now]);
}

Ref<Action> Animate::copy() const { return make<Animate>(m_animation); }

void ProgressFromTo::update(float part) {
  // Other nodes are left alone. From 20 to 80, part 0.5 sets 50.
  if (auto* const progress = dynamic_cast<ProgressNode*>(target()))
    progress->setPercent(m_from + (m_to - m_from) * part);
}

Ref<Action> ProgressFromTo::copy() const { return make<ProgressFromTo>(duration(), m_from, m_to); }
Ref<Action> ProgressFromTo::reversed() const {
  return make<ProgressFromTo>(duration(), m_to, m_from);
}

}  // namespace eng
