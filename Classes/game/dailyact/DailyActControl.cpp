/*
 * Keeps the server's last word on the activities and spreads it. A full answer replaces the list
 * and a change of state edits it in place; both then reach the panel, if that is open, and the
 * mark on the city's entry. The list is stored first, because the panel reads it back through
 * getActivities() and the mark is worked out from it.
 */
#include "Classes/game/dailyact/DailyActControl.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/dailyact/DailyActPanel.h"

namespace {
enum NoticeTag : unsigned { STAMINA_WAITS = 1, ACTIVITY_IS_OPEN = 2 };
}

bool isActivityOpen(const vmsg::CSActInfo& activity) {
  // The free manual counts as open in ACT_STAT_OPEN alone; for other activities ACT_STAT_RUNNING
  // will do too.
  const bool canRun = activity.actid() != vmsg::ACT_FREE_MANUAL;
  return activity.actstat() == vmsg::ACT_STAT_OPEN ||
         (canRun && activity.actstat() == vmsg::ACT_STAT_RUNNING);
}

DailyActPanel& DailyActControl::getDailyActPanel() { return m_panel.get(); }

void DailyActControl::doDailyActQueryRsp(const vmsg::CSActQueryRsp& activities) {
  m_activities = activities;
  m_panel.ifOpen(&DailyActPanel::updateUI);
  notifyDailyAct();
}

void DailyActControl::doDailyActNotify(const vmsg::CSActStatChange& change) {
  // An id that is not listed changes nothing in the list.
  for (vmsg::CSActInfo& activity : *m_activities.mutable_actinfos()) {
    if (activity.actid() == change.actid()) activity.set_actstat(change.actstat());
  }
  m_panel.ifOpen(&DailyActPanel::updateOneItem, change.actid(), change.actstat());
  notifyDailyAct();
}

void DailyActControl::doGetManualRsp() {
  the<NotificationControl>().pushNotification(ENTRY_DAILY_ACTS, STAMINA_WAITS, 0);
  m_panel.ifOpen(&DailyActPanel::updateOneItem, vmsg::ACT_FREE_MANUAL, vmsg::ACT_STAT_CLAIMED);
}

bool DailyActControl::hasDailyActStart() const {
  return std::ranges::any_of(m_activities.actinfos(), isActivityOpen);
}

void DailyActControl::notifyDailyAct() const {
  // Tells whether one is open, not how many are.
  the<NotificationControl>().pushNotification(ENTRY_DAILY_ACTS, ACTIVITY_IS_OPEN,
                                              hasDailyActStart());
}
