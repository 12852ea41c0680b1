// Actions made of actions. A callback inside may stop the whole arrangement, or start it anew: each
// one counts its starts and stops, and looks at the count after whatever may call back.
#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/nodes/Node.h"

namespace eng {
namespace {

std::vector<Ref<Action>> copies(const std::vector<Ref<Action>>& actions) {
  std::vector<Ref<Action>> result;
  for (const Ref<Action>& action : actions) result.push_back(action->copy());
  return result;
}

// Nothing when one of them knows no way back.
std::vector<Ref<Action>> allReversed(const std::vector<Ref<Action>>& actions) {
  std::vector<Ref<Action>> result;
  for (const Ref<Action>& action : actions) {
    result.push_back(action->reversed());
    if (!result.back()) return {};
  }
  return result;
}

bool takesNoTime(Action* action) {
  const auto* const timed = dynamic_cast<const TimedAction*>(action);
  return timed && timed->duration() == 0;
}

}  // namespace

// --- Sequence

Sequence::Sequence(std::vector<Ref<Action>> steps) : m_steps(std::move(steps)) {
  std::erase(m_steps, nullptr);
}

void Sequence::start(Node& target) {
  Action::start(target);
  ++m_runs;
  m_current = 0;
  if (!m_steps.empty()) m_steps.front()->start(target);
}

float Sequence::advance(float seconds) {
  const Keep kept(target());
  Node& node = *target();
  const uint32_t run = m_runs;
  float left = seconds;
  while (m_current < m_steps.size()) {
    const size_t current = m_current;
    left = m_steps[current]->advance(left);
    if (run != m_runs) return kept.alive() ? finishStopped(node, current, left) : -1;
    if (left < 0) return left;
    m_steps[current]->stop();
    if (++m_current < m_steps.size()) m_steps[m_current]->start(node);
  }
  return left;
}

// One of our steps has stopped us. What follows it at once still belongs to it: a counter is
// stopped first and told that it is done next.
float Sequence::finishStopped(Node& node, size_t stoppedBy, float left) {
  const Keep kept(&node);
  for (size_t i = stoppedBy + 1; i < m_steps.size() && left >= 0; ++i) {
    if (!kept.alive() || !takesNoTime(m_steps[i])) return -1;
    m_steps[i]->start(node);
    m_steps[i]->advance(0);
    m_steps[i]->stop();
  }
  return left;
}

void Sequence::stop() {
  Action::stop();
  ++m_runs;
  if (m_current < m_steps.size()) m_steps[m_current]->stop();
}

Ref<Action> Sequence::copy() const { return make<Sequence>(copies(m_steps)); }

Ref<Action> Sequence::reversed() const {
  std::vector<Ref<Action>> steps = allReversed(m_steps);
  if (steps.empty()) return nullptr;
  std::reverse(steps.begin(), steps.end());
  return make<Sequence>(std::move(steps));
}

// --- Together

Together::Together(std::vector<Ref<Action>> parts) : m_parts(std::move(parts)) {
  std::erase(m_parts, nullptr);
}

void Together::start(Node& target) {
  Action::start(target);
  ++m_runs;
  m_done.assign(m_parts.size(), false);
  for (const Ref<Action>& part : m_parts) part->start(target);
}

float Together::advance(float seconds) {
  const uint32_t run = m_runs;
  float left = seconds;
  for (size_t i = 0; i < m_parts.size(); ++i) {
    if (m_done[i]) continue;
    const float partLeft = m_parts[i]->advance(seconds);
    if (run != m_runs) return -1;
    left = std::min(left, partLeft);
    if (partLeft < 0) continue;
    m_done[i] = true;
    m_parts[i]->stop();
  }
  return left;
}

void Together::stop() {
  Action::stop();
  ++m_runs;
  for (size_t i = 0; i < m_parts.size(); ++i) {
    if (i < m_done.size() && !m_done[i]) m_parts[i]->stop();
  }
}

Ref<Action> Together::copy() const { return make<Together>(copies(m_parts)); }

Ref<Action> Together::reversed() const {
  std::vector<Ref<Action>> parts = allReversed(m_parts);
  return parts.empty() ? nullptr : make<Together>(std::move(parts));
}

// --- Repeat

void Repeat::start(Node& target) {
  Action::start(target);
  ++m_runs;
  m_left = m_times;
  if (m_action && m_left != 0) m_action->start(target);
}

float Repeat::advance(float seconds) {
  Node& node = *target();
  const uint32_t run = m_runs;
  float left = seconds;
  while (m_action && m_left != 0) {
    const float before = left;
    left = m_action->advance(left);
    if (run != m_runs || left < 0) return -1;
    m_action->stop();
    if (m_left > 0) --m_left;
    if (m_left != 0) m_action->start(node);
    // A round that takes no time would never let the frame end.
    if (m_left < 0 && left == before) return -1;
  }
  return left;
}

void Repeat::stop() {
  Action::stop();
  ++m_runs;
  if (m_action) m_action->stop();
}

Ref<Action> Repeat::copy() const {
  return make<Repeat>(m_action ? m_action->copy() : nullptr, m_times);
}

Ref<Action> Repeat::reversed() const {
  const Ref<Action> action = m_action ? m_action->reversed() : nullptr;
  return action ? make<Repeat>(action, m_times) : nullptr;
}

}  // namespace eng
