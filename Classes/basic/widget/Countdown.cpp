/*
 * Stores the end as a clock time and lets the label's timer compare it with the present once a
 * second, so late ticks do not add up to an error.
 */
#include "Classes/basic/widget/Countdown.h"

#include <algorithm>

#include "Classes/CVLib/CVFormat.h"
#include "Classes/basic/tool/TimeEx.h"

namespace {

constexpr int64_t kHour = 60 * 60;

}  // namespace

void Countdown::start(int64_t seconds) {
  stop();
  m_end = TimeEx::getTimeVal() + std::max<int64_t>(seconds, 0);
  show(seconds);
  m_label->schedule(1, {&*m_label, [this](float) { tick(); }});
}

void Countdown::tick() {
  const int64_t left = m_end - TimeEx::getTimeVal();
  show(left);
  // With m_shortest 1 the countdown ends at 0 left, with 0 at -1.
  if (left >= m_shortest) return;
  // Stops before the handler, which may then start a new countdown.
  stop();
  m_onEnd();
}

// The hours may be more than a day's.
void Countdown::show(int64_t seconds) {
  const int64_t left = std::max<int64_t>(seconds, 0);
  const std::string ofHour = TimeEx::getStringTimeForInt(static_cast<int>(left % kHour), "ms");
  m_label->setText(m_hours == Hours::SHOWN ? CVLib::formatText("%02d:%s", left / kHour, ofHour)
                                           : ofHour);
}
