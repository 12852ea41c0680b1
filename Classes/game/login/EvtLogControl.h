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
  // Posts a JSON text to the service that evaluates what players do. From the main thread.
  void sendEvtID(const std::string& event);

  // --- For the publisher's log and an analytics service: a build that brings them fills these in
  void doZelkLogin() {}
  void doZelkOpenBugReport() {}
  void logTDAppReg(const std::string& /*uid*/) {}
  void logTDAppLogin(const std::string& /*uid*/) {}
  void logTDGameAddRole(const std::string& /*nick*/) {}
  void logTDGamePay(const std::string& /*orderID*/, const std::string& /*product*/, int /*money*/,
                    const std::string& /*currency*/, const std::string& /*source*/) {}

private:
  void initSysInfo();

  bool m_isSysInfoKnown = false;
};
