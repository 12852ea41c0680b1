#pragma once
// Records the milestones of a player's first steps in the log, for those who watch where players
// give up. Safe from any thread once the application has started.

#include <string>

#include "Classes/CVLib/CVSingleton.h"

class EvtLogControl : public CVLib::Lasting {
public:
  void log(int eventID, int value);  // below 1 there is nothing to add
  void log(int eventID, const std::string& text);
  // Only while the player is new to the game.
  void logByLv(int eventID, const std::string& text);

private:
  void initSysInfo();

  bool m_isSysInfoKnown = false;
};
