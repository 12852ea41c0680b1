/*
 * Plays single frames of the game and measures the processor time of each. Every timed frame is
 * followed by an untimed step with the animation stopped, so answers to one frame's input can show
 * in later ones; the longer measurements therefore take the maximum over thirty frames.
 */
#include "bench/player/TimedPlayer.h"

#include "bench/player/Rounds.h"
#include "engine/app/Director.h"
#include "engine/input/Touch.h"

using namespace eng;

namespace {

constexpr int kFinger = 0;
constexpr int kFramesOfAnOpening = 30;  // enough for two answers, one after the other

}  // namespace

double TimedPlayer::frame(const std::function<void()>& input) {
  const double time = processorMilliseconds([&] {
    input();
    director().frame(static_cast<float>(director().animationInterval()));
    game.stepper().draw();
    emptyReleasePool();
  });
  // This step is the clock's and the server's alone.
  director().stopAnimation();
  game.step();
  director().startAnimation();
  return time;
}

double TimedPlayer::longestFrameAfter(const std::function<void()>& input) {
  double longest = frame(input);
  for (int i = 1; i < kFramesOfAnOpening; ++i) longest = std::max(longest, frame());
  return longest;
}

double TimedPlayer::longestFrameAfterTap(const ui::Widget& widget) {
  const Point place = widget.worldRect().middle();
  // The frame of the press is played but its time is dropped; measuring starts with the release.
  frame([place] { touches().began(kFinger, place); });
  return longestFrameAfter([place] { touches().ended(kFinger, place); });
}
