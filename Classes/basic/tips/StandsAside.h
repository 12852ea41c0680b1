#pragma once
// Holds what floats over the scene. While a panel is open it stands aside, small, in the strip that
// panels leave free at the top of the screen, so that it hides none of their words.

#include "engine/nodes/Node.h"

class StandsAside : public eng::Node {
public:
  // The strip begins right of the back button, and ends at the money bar.
  struct Spot {
    float x;  // from the screen's left edge
    float scale;
  };

  StandsAside(eng::Point home, Spot spot) : m_home(home), m_spot(spot) {}

  void onEnter() override;
  void update(float seconds) override;

private:
  const eng::Point m_home;
  const Spot m_spot;
};
