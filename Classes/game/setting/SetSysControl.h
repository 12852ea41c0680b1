#pragma once
// The player's switches: a text of '0' and '1' that the server keeps with the role. The two for
// sound are mirrored into the local settings, where they hold before anybody has logged in.

#include <string>

#include "Classes/basic/tool/OnDemand.h"

class CSetPanel;

class SetSysControl {
public:
  enum Flag : unsigned { ARENA_EXPLAINED = 0, MUSIC = 1, SOUND_EFFECTS = 2, FIXED_STICK = 3 };
  // Until the server sends the player's own.
  static constexpr char INIT_SET[] = "0111000000000000000000000000000000000000";

  SetSysControl();
  ~SetSysControl();

  bool isSet(unsigned index) const { return index < m_flags.size() && m_flags[index] == '1'; }
  void setOpStat(unsigned index, bool on, bool send);
  CSetPanel& getSetPanel();

  // The player's data have come. His switches are taken once after each login: later ones may be
  // older than what was changed here.
  void initSet();
  // The server has stored what was changed.
  void doSetRsp();

private:
  void updateLocalData() const;

  std::string m_flags = INIT_SET;
  uint32_t m_owner = 0;
  OnDemand<CSetPanel> m_panel;
};
