#pragma once
// A player as the tests have him, whose frames are timed in milliseconds of the processor. A frame
// is all that the game does, with the unpacking of pictures and the making of textures; the
// server's work is no part of it, nor what a graphics card would do.

#include "tests/player/FightTest.h"

class TimedPlayer : public FightTest {
protected:
  // The input is part of the frame.
  double frame(const std::function<void()>& input = [] {});
  // The longest one from the input on, until the server's answers are shown.
  double longestFrameAfter(const std::function<void()>& input);
  double longestFrameAfterTap(const eng::ui::Widget& widget);

private:
  void TestBody() override {}
};
