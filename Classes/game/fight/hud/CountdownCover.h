#pragma once
// A cover that counts whole seconds down in its label "time_txt". One second after the 1 it takes
// itself away and raises its event. It can be shown again.
//
//   layer.add(cover);
//   cover->startCountdown(5);

#include <string_view>

#include "Classes/game/fight/hud/ScreenCover.h"

class CountdownCover : public ScreenCover {
public:
  // The layout stands in the middle of the screen.
  CountdownCover(std::string layoutFile, std::string_view doneEvent, uint8_t dimming)
      : ScreenCover(std::move(layoutFile)), m_doneEvent(doneEvent), m_dimming(dimming) {}

  void startCountdown(int64_t seconds);
  // Ends it now.
  void continueGame();

protected:
  void initUI() override;
  // What is left when one more second of the game is over.
  virtual int64_t countOn(int64_t left) const { return left - 1; }

  Child<eng::ui::Label> m_time{*this, "time_txt"};

private:
  void updateTime();

  std::string_view m_doneEvent;
  uint8_t m_dimming;
  int64_t m_remaining = 0;
};
