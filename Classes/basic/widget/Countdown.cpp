#include "Classes/basic/widget/Countdown.h"

#include <algorithm>

#include "Classes/basic/tool/TimeEx.h"

namespace {

constexpr int64_t kLongestShown = 24 * 60 * 60 - 1;

}  // namespace

void Countdown::start(int64_t seconds) {
  stop();
  m_end = TimeEx::getTimeVal() + std::max<int64_t>(seconds, 0);
  show(seconds);
  m_label->schedule(1, {&*m_label, [this](float) { tick(); }});
}

// Zero stands for a second: by then the server's clock has got there too.
void Countdown::tick() {
  const int64_t left = m_end - TimeEx::getTimeVal();
  show(left);
  if (left >= 0) return;
  stop();
  m_onEnd();
}

void Countdown::show(int64_t seconds) {
  const auto shown = static_cast<int>(std::clamp<int64_t>(seconds, 0, kLongestShown));
  m_label->setText(TimeEx::getStringTimeForInt(shown, m_pattern));
}
