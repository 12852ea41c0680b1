#pragma once
// The game's two fonts, for the labels that no layout brings.

#include "engine/ui/Controls.h"

inline eng::Font textFont(float size) { return {"fonts/vondufont.ttf", size}; }
// For counts and seconds on top of pictures.
inline eng::Font digitFont(float size) { return {"fonts/04b_03b.ttf", size}; }

// The count in the lower right corner of an icon: it grows to the left.
inline eng::Ref<eng::ui::Label> makeCountLabel() {
  const auto label = eng::make<eng::ui::Label>("", digitFont(24));
  label->setAlign(eng::Align::Right);
  label->setAnchor({1, 0.5f});
  return label;
}
