#pragma once
// Runs the city: its screen, and which modules are open to the player.

#include <memory>

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/city/CityScreenView.h"
#include "Classes/game/city/LevelUpPanel.h"

class CityControl {
public:
  // Made on the first use.
  CityScreenView& getCityScreenView() {
    if (!m_screen) m_screen = std::make_unique<CityScreenView>();
    return *m_screen;
  }
  CityScreenView* peekCityScreenView() const { return m_screen.get(); }
  LevelUpPanel& getLevelUpPanel() { return m_levelUpPanel.get(); }

  // --- The player's data have changed
  void updateMoneyTopBar() {}
  void updateCoin() {}
  void updateGold() {}
  void updateExp() {}
  void updateFightPower() {}
  void showLvUpEffect() {}

private:
  std::unique_ptr<CityScreenView> m_screen;
  OnDemand<LevelUpPanel> m_levelUpPanel;
};
