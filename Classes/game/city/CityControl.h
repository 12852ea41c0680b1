#pragma once
// Runs the city: its screen, and which modules are open to the player.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/city/CityScreenView.h"
#include "Classes/game/city/LevelUpPanel.h"

class CityControl {
public:
  CityScreenView& getCityScreenView() { return m_screen.get(); }
  CityScreenView* peekCityScreenView() const { return m_screen.peek(); }
  LevelUpPanel& getLevelUpPanel() { return m_levelUpPanel.get(); }

  // --- The player's data have changed
  void updateMoneyTopBar() {}
  void updateCoin() {}
  void updateGold() {}
  void updateExp() {}
  void updateFightPower() {}
  void showLvUpEffect() {}

private:
  OnDemand<CityScreenView> m_screen;
  OnDemand<LevelUpPanel> m_levelUpPanel;
};
