#pragma once
// A label of a layout that counts seconds down as 01:02:05, and tells when they are over. It goes
// by the clock, so it is right also after the game has rested.
//
//   Countdown m_countdown{*this, "time_txt", {this, &ShopPanel::renew}};
//   m_countdown.start(reply.remaintime());

#include <cstdint>

#include "Classes/basic/panel/BaseLayout.h"

class Countdown {
public:
  enum class Hours { SHOWN, LEFT_OUT };
  // Behind the zero there is a second more, by when the server's clock has got there too.
  enum class End { AT_ZERO, BEHIND_ZERO };

  Countdown(BaseLayout& owner, const char* label, eng::Handler<> onEnd, Hours hours = Hours::SHOWN,
            End end = End::BEHIND_ZERO)
      : m_label(owner, label),
        m_onEnd(std::move(onEnd)),
        m_hours(hours),
        m_shortest(end == End::AT_ZERO ? 1 : 0) {}

  // Replaces the one that runs. A time that is past counts as 0.
  void start(int64_t seconds);
  void stop() { m_label->unscheduleAll(); }

private:
  void tick();
  void show(int64_t seconds);

  Child<eng::ui::Label> m_label;
  eng::Handler<> m_onEnd;
  Hours m_hours;
  int64_t m_shortest;  // that goes on
  int64_t m_end = 0;
};
