/*
 * Shows the time to the next wave, rewriting it only when the second changes, and blinks a tip
 * that cannot start again before its last step clears the flag.
 */
#include "Classes/game/endless/view/CFightEndlessWaveUI.h"

#include "Classes/CVLib/CVFormat.h"
#include "engine/actions/Actions.h"

using namespace eng;

void CFightEndlessWaveUI::initUI() {
  setTouchEnabled(false);
  m_tip->setVisible(false);
}

void CFightEndlessWaveUI::setTime(uint32_t seconds) {
  if (std::exchange(m_shownSeconds, seconds) == seconds) return;
  // 125 seconds give "0205" with the colon at 2; 6000 give "10000" with it at 3.
  const std::string digits = CVLib::formatText("%02u%02u", seconds / 60, seconds % 60);
  m_time->setNum(digits, 0, "colon", digits.size() - 2);
}

void CFightEndlessWaveUI::startTip() {
  if (std::exchange(m_isTipPlaying, true)) return;
  m_tip->run(sequence({make<Show>(), make<Blink>(3.f, 3), make<Delay>(0.5f), make<Hide>(),
                       make<Call>(Handler<Node&>{this, [this] { m_isTipPlaying = false; }})}));
}
