// The machine sleeps, or the game is minimised: the clock goes on, and no frame counts its seconds.
#include <functional>

#include "engine/app/Clock.h"
#include "tests/events/EventsTest.h"

namespace {

class SleepTest : public events::EventsTest {
protected:
  // The clock jumps with no frame in between, and then a little over a second of frames lets the
  // displays catch up.
  void sleep(double seconds) {
    eng::clock().advance(seconds);
    game.run(1.1f);
  }
  // Of "12" or "01:12".
  int secondsIn(const char* label) const {
    const std::string text = game.textOf(label);
    const size_t colon = text.find(':');
    if (colon == text.npos) return std::stoi(text);
    // stoi stops at the colon, so "01:12" gives 1 * 60 + 12 = 72.
    return std::stoi(text) * 60 + std::stoi(text.substr(colon + 1));
  }
};

TEST_F(SleepTest, WhatTheClockDecidesIsNotPutOff) {
  enterOpenCity([](server::Role& role) { role.mutable_player()->set_remainmanual(40); });
  const struct {
    const char* label;
    int seconds;
    std::function<void()> lookAtIt;
  } countdowns[] = {{"manual_timer_txt", 200, [] {}},
                    {"time_txt", 4, [this] { enterBossWar(); }},
                    {"tip_atlas_txt", 10, [this] {
                       waitForFight();
                       game.tap("pause_btn");
                       game.run(0.5);
                       game.tap("sure_btn");
                       waitForCity();
                       enterDefence();
                       ASSERT_TRUE(game.waitFor([] { return !monsters().empty(); }, 10));
                     }}};
  for (const auto& countdown : countdowns) {
    SCOPED_TRACE(countdown.label);
    countdown.lookAtIt();
    const int before = secondsIn(countdown.label);
    sleep(countdown.seconds);
    // The further second is the one that sleep runs after the jump.
    EXPECT_NEAR(secondsIn(countdown.label), before - countdown.seconds - 1, 1);
  }
}

TEST_F(SleepTest, StaminaFollowsTheClockAtOnce) {
  enterOpenCity([](server::Role& role) { role.mutable_player()->set_remainmanual(5); });
  // Three hours are 10800 seconds; at one stamina every 360 that is 30, and 5 + 30 = 35.
  sleep(3 * 60 * 60);
  settle();
  EXPECT_EQ(game.textOf("manual_val_txt"), "35/100");
  sleep(-30 * 60);  // the clock is set back
  settle();
  // However far the clock goes back, the wait may not exceed one full interval.
  EXPECT_LE(secondsIn("manual_timer_txt"), 360);
}

}  // namespace
