#include "Classes/game/fight/hud/CPauseLayer.h"

#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr int kSeconds = 3;
constexpr uint8_t kDimming = 64;

}  // namespace

CPauseLayer::CPauseLayer() {
  frames().addSheet("ui_v2/basic.plist");
  add(make<ColorLayer>(kBlack, kDimming));
  m_digit->setPosition(view().visibleMiddle());
  add(m_digit);
  setTouchPriority(kFirstTouchPriority);
  setTouchEnabled(true);
}

void CPauseLayer::startCountdown() {
  show(kSeconds);
  unscheduleAll();
  schedule(1, {this, &CPauseLayer::tick});
}

void CPauseLayer::tick() {
  if (m_remaining > 1) return show(m_remaining - 1);
  removeFromParent();
  DispatchEvent(RESUME_GAME, this);
}

void CPauseLayer::show(int remaining) {
  m_remaining = remaining;
  m_digit->setFrame("share/count_down_" + std::to_string(remaining) + ".png");
}
