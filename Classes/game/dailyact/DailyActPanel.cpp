/*
 * Asks for the activities under a loading sign and builds its rows from DailyActControl's list
 * when updateUI() is called. Later news go to the single row that rowOf() finds, so the list is
 * not built again for them.
 */
#include "Classes/game/dailyact/DailyActPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/dailyact/DailyActControl.h"
#include "Classes/game/dailyact/DailyActListItem.h"

void DailyActPanel::query() {
  the<DailyActControl>().getProxy().sendQueryDailyAct();
  showLoading();
}

void DailyActPanel::onClose() {
  closeLoading();
  // The next opening asks again and fills the list anew.
  m_list->removeAllItems();
}

void DailyActPanel::updateUI() {
  closeLoading();
  fillList<DailyActListItem>(*m_list, the<DailyActControl>().getActivities().actinfos(),
                             &DailyActListItem::setActInfo);
}

void DailyActPanel::updateOneItem(uint32_t activity, uint32_t state) {
  if (DailyActListItem* const row = rowOf(activity)) row->updateStat(state);
}

void DailyActPanel::updateWorldBossActItem(uint32_t delegated) {
  if (DailyActListItem* const row = rowOf(vmsg::ACT_WORLD_BOSS))
    row->updateWorldBossTishen(delegated);
}

DailyActListItem* DailyActPanel::rowOf(uint32_t activity) const {
  for (eng::ui::Widget* const item : m_list->items()) {
    // fillList() makes these items as DailyActListItem, which the unchecked cast relies on.
    auto* const row = static_cast<DailyActListItem*>(item);
    if (row->getActID() == activity) return row;
  }
  return nullptr;
}
