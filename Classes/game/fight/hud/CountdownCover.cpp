/*
 * Centres the layout, then counts the label down by a timer of one second. When less than 1 is
 * left, or when continueGame is called early, the timer stops and the cover finishes with its
 * event.
 */
#include "Classes/game/fight/hud/CountdownCover.h"

#include "engine/app/View.h"

using namespace eng;

void CountdownCover::initUI() {
  setBackground(kBlack, m_dimming);
  ui::Layout* const layout = getRootLayout();
  if (!layout) return;
  const Size screen = view().visibleSize();
  layout->setPosition((screen.width - layout->size().width) / 2,
                      (screen.height - layout->size().height) / 2);
}

void CountdownCover::startCountdown(int64_t seconds) {
  m_remaining = seconds;
  m_time->setText(std::to_string(m_remaining));
  unscheduleAll();
  schedule(1, {this, &CountdownCover::updateTime});
}

void CountdownCover::updateTime() {
  // An override of countOn may take another step than 1, so the end is tested as less than 1 and
  // not as exactly 0.
  m_remaining = countOn(m_remaining);
  if (m_remaining < 1) return continueGame();
  m_time->setText(std::to_string(m_remaining));
}

void CountdownCover::continueGame() {
  // An early end comes while the timer still runs; it must not tick on in a cover that may be
  // shown again.
  unscheduleAll();
  finish(m_doneEvent);
}
