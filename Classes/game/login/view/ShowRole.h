#pragma once
// A hero who presents himself: he stands, and while he is the chosen one he does something every
// few seconds.

#include <vector>

#include "Classes/game/role/CMainHero.h"

class ShowRole : public eng::Node {
public:
  // A row of the player-initialisation table.
  explicit ShowRole(uint32_t playerID) : m_playerID(playerID) {}

  bool init() override;
  uint32_t getPlayerID() const { return m_playerID; }

  void play();
  void stop();

private:
  void stand();
  void updateAnim();
  void onAnimPlayEvent(eng::Armature&, eng::MovementEvent event, const std::string&);

  uint32_t m_playerID;
  eng::Ref<CMainHero> m_hero;  // null without an armature
  std::vector<int> m_movements;
  bool m_isPlaying = false;
};
