#include "engine/actions/Action.h"

#include <algorithm>

namespace eng {
namespace {

// Sums of frame times miss a duration by less than this.
constexpr double kTolerance = 1e-6;

}  // namespace

void TimedAction::start(Node& target) {
  Action::start(target);
  m_elapsed = 0;
}

float TimedAction::advance(float seconds) {
  m_elapsed += seconds;
  const double over = m_elapsed - m_duration;
  if (over < -kTolerance) {
    update(static_cast<float>(m_elapsed / m_duration));
    return static_cast<float>(over);
  }
  update(1);
  return static_cast<float>(std::max(over, 0.0));
}

}  // namespace eng
