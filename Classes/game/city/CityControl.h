#pragma once
// Runs the city: its screen, and which modules are open to the player.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/city/CityProxy.h"
#include "Classes/game/city/CityScreenView.h"
#include "Classes/game/city/LevelUpPanel.h"

class CityControl {
public:
  bool isModuleOpen(unsigned /*moduleID*/) const { return false; }
  void setDelayedEntryID(unsigned /*entryID*/) {}
  CityProxy& getProxy() { return m_proxy; }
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
  CityProxy m_proxy;
  OnDemand<CityScreenView> m_screen;
  OnDemand<LevelUpPanel> m_levelUpPanel;
};
