/*
 * Keeps the player's switches as a text and mirrors the two for sound into the local settings on
 * each change. A change is made here first and may then go to the server as the whole text; the
 * reply copies the text into the player's data.
 */
#include "Classes/game/setting/SetSysControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/setting/CSetPanel.h"
#include "engine/files/Settings.h"

SetSysControl::SetSysControl() = default;
SetSysControl::~SetSysControl() = default;

CSetPanel& SetSysControl::getSetPanel() { return m_panel.get(); }

void SetSysControl::setOpStat(unsigned index, bool on, bool send) {
  // An index past the end fills the gap with switches that are off: index 5 on a text of 3
  // characters makes it 6 long.
  if (index >= m_flags.size()) m_flags.resize(size_t{index} + 1, '0');
  m_flags[index] = on ? '1' : '0';
  updateLocalData();
  if (send) the<LoginControl>().sendSetSettingParamRqst(m_flags);
}

void SetSysControl::initSet() {
  const UserInfo& user = the<UserObj>().info;
  // The exchange stores the new uin and yields the old one, so a repeated call for the same player
  // leaves m_flags as changed here.
  if (std::exchange(m_owner, user.uin) == user.uin) return;
  m_flags = user.settingParam;
  updateLocalData();
}

void SetSysControl::doSetRsp() {
  the<UserObj>().info.settingParam = m_flags;
  updateLocalData();
}

void SetSysControl::updateLocalData() const {
  eng::settings().setBool("is_vondu_bg_sound", isSet(MUSIC));
  eng::settings().setBool("is_vondu_sound_effect", isSet(SOUND_EFFECTS));
  eng::settings().flush();
}
