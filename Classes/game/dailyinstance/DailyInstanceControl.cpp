/*
 * Remembers the fights left in each dungeon and which one is being fought, and passes the server's
 * replies on to the panel and the fight. setNowFightInfo() has to run before getWarMapID() and
 * doWarWin(), which use what it stored.
 */
#include "Classes/game/dailyinstance/DailyInstanceControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/DailyInstanceCfgMaster.h"
#include "Classes/basic/widget/Thing.h"
#include "Classes/game/dailyinstance/DailyInstancePanel.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightObj.h"

DailyInstancePanel& DailyInstanceControl::getDailyInstancePanel() { return m_panel.get(); }

void DailyInstanceControl::finalizePanel() {
  if (!m_panel.peek()) return;
  // The pictures go after the panel that shows them.
  m_panel.release();
  DailyInstancePanel::unloadPictures();
}

int DailyInstanceControl::getRemainChallengeCnt(int key) const {
  const auto found = m_fightsLeft.find(key);
  return found == m_fightsLeft.end() ? 0 : found->second;
}

void DailyInstanceControl::setNowFightInfo(int key, int level) {
  m_key = key;
  m_level = level;
  const auto* const row = the<DailyInstanceCfgMaster>().getOneCfg(key);
  const auto* const chosen = row ? elementAt(row->todayinstances(), level) : nullptr;
  // Written even when the lookup fails, so that the scene of an earlier fight cannot be started by
  // mistake.
  m_sceneID = chosen ? chosen->instanceid() : 0;
}

void DailyInstanceControl::update(
    const google::protobuf::RepeatedPtrField<vmsg::CSDailyInstanceElmt>& dungeons) {
  // A dungeon missing from the new reply thereby falls back to 0 fights.
  m_fightsLeft.clear();
  for (const vmsg::CSDailyInstanceElmt& dungeon : dungeons)
    m_fightsLeft[static_cast<int>(dungeon.key())] = static_cast<int>(dungeon.challengecnt());
  m_panel.ifOpen(&DailyInstancePanel::updateUI);
}

void DailyInstanceControl::updatePassRsp(const vmsg::CSDailyInstancePassRsp& reply) {
  update(reply.instances());
  for (const Thing& award : thingsOf(reply.awardlst())) floatUnlessCoins(award);
  // The result is stored before the end of the fight is set off.
  the<CFightObj>().setDailyEndInfo(reply);
  the<CFightControl>().doDailyFightEnd();
}
