#pragma once
// The game's two fonts, for the labels that no layout brings.

#include "engine/ui/Controls.h"

inline eng::Font textFont(float size) { return {"fonts/vondufont.ttf", size}; }
// For counts and seconds on top of pictures.
inline eng::Font digitFont(float size) { return {"fonts/04b_03b.ttf", size}; }
