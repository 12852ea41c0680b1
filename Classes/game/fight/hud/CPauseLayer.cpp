/*
 * Drives a digit sprite from 3 down to 1 with a timer of one second, then finishes with the resume
 * event. The digits are frames picked by number, and initUI loads a sheet for them first.
 */
#include "Classes/game/fight/hud/CPauseLayer.h"

#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr int kSeconds = 3;
constexpr uint8_t kDimming = 64;

}  // namespace

void CPauseLayer::initUI() {
  frames().addSheet("ui_v2/basic.plist");
  setBackground(kBlack, kDimming);
  m_digit->setPosition(view().visibleSize().width / 2, view().visibleSize().height / 2);
  add(m_digit);
}

void CPauseLayer::startCountdown() {
  show(kSeconds);
  // A restart drops the old timer, or two would count at once.
  unscheduleAll();
  schedule(1, {this, &CPauseLayer::tick});
}

void CPauseLayer::tick() {
  // The 1 also stays for a full second: the digits change at 1 and 2 seconds, and the event comes
  // at 3.
  if (m_remaining > 1) return show(m_remaining - 1);
  finish(RESUME_GAME);
}

void CPauseLayer::show(int remaining) {
  m_remaining = remaining;
  m_digit->setFrame("share/count_down_" + std::to_string(remaining) + ".png");
}
