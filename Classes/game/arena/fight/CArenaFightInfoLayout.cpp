/*
 * Shows the count of fallen bosses and the opponent's waiting time; setTime switches between the
 * grey plate with a clock and the normal plate with the fights label.
 */
#include "Classes/game/arena/fight/CArenaFightInfoLayout.h"

#include <utility>

#include "Classes/basic/tool/TimeEx.h"

void CArenaFightInfoLayout::setDefNum(size_t killed, size_t total) {
  m_bosses->setText(std::to_string(killed) + "/" + std::to_string(total));
}

void CArenaFightInfoLayout::setTime(int seconds) {
  // Returns early while the second is unchanged, so calls in every frame touch the widgets only
  // once a second.
  if (std::exchange(m_seconds, seconds) == seconds) return;
  m_opponent->setPicture(seconds > 0 ? "pvp/pvp_op_info_gray.png" : "pvp/pvp_op_info.png");
  m_time->setText(TimeEx::getStringTimeForInt(seconds, "ms"));
  m_time->setVisible(seconds > 0);
  m_fights->setVisible(seconds <= 0);
}
