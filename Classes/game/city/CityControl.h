#pragma once
// Runs the city: its screen, and which modules are open to the player.

#include <memory>

#include "Classes/game/city/CityScreenView.h"

class CityControl {
public:
  // Made on the first use.
  CityScreenView& getCityScreenView() {
    if (!m_screen) m_screen = std::make_unique<CityScreenView>();
    return *m_screen;
  }
  CityScreenView* peekCityScreenView() const { return m_screen.get(); }

private:
  std::unique_ptr<CityScreenView> m_screen;
};
