#pragma once
// Draws the lines of a text into a surface of two parts. The upper one has the letters in white, to
// be tinted when they are shown; the lower one has what is shown behind them, outline and shadow in
// their own colours.

#include "engine/text/TextLines.h"

struct SDL_Surface;

namespace eng {

// By how much outlines and shadows reach beyond a text at most.
inline constexpr float kMostBorder = 96;

struct TextPicture {
  SDL_Surface* surface = nullptr;  // null when there is nothing to see
  Size pixels;                     // of each of the two parts
  int border = 0;                  // by which they reach beyond the text on every side
  bool hasBacking = false;
};

// The scale tells how many pixels the screen has for a point: text drawn for it stays sharp.
TextPicture drawText(const TextLines& text, const Font& font, Align align, const Outline& outline,
                     const Shadow& shadow, float scale);

}  // namespace eng
