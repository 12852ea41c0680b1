#pragma once
// How screens tell what a step needs and whether the player has it: green or red figures, and a
// button that is dull until all is there.
//
//   showHeld(*m_stones, stones, row.needpowerstone());
//   setUsable(*m_evolve, isReady);

#include <string>

#include "engine/ui/Controls.h"

inline void showNeed(eng::ui::Label& label, const std::string& text, bool isMet) {
  label.setText(text);
  // Red is hard to read on blue.
  label.renderer().setOutline({2, isMet ? eng::Color{38, 28, 56} : eng::Color{255, 240, 207}});
  label.setColor(isMet ? eng::Color{0, 255, 0} : eng::Color{255, 0, 0});
}

// "3/5"
inline void showHeld(eng::ui::Label& label, uint64_t held, uint64_t needed) {
  showNeed(label, std::to_string(held) + "/" + std::to_string(needed), held >= needed);
}

// Bright and touchable, or neither.
inline void setUsable(eng::ui::Widget& button, bool isUsable) {
  button.setBright(isUsable);
  button.setTouchEnabled(isUsable);
}
