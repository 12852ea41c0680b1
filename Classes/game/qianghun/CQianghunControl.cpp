/*
 * Stores each answer of the server whole in m_info and then passes the news on: first to the mark
 * on the entry, then to the panel if that is open. Free turns and price are worked out from m_info
 * on demand, so it must be replaced before the others are told.
 */
#include "Classes/game/qianghun/CQianghunControl.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/qianghun/CQianghunPanel.h"

namespace {

constexpr unsigned kFreeCardTag = 1;

}  // namespace

CQianghunPanel& CQianghunControl::getQianghunPanel() { return m_panel.get(); }

uint32_t CQianghunControl::getFreeTimes() const {
  const uint32_t free = the<CGlobalCfg>().row().freeqianghuncnt();
  // Capped because the numbers are unsigned: with 3 free turns and 5 cards turned this gives 3 - 3
  // = 0 instead of wrapping round to a huge number.
  return free - std::min(free, static_cast<uint32_t>(m_info.elmts_size()));
}

uint32_t CQianghunControl::getFlopCost() const {
  // A nextcost of 0 falls back on the configured price.
  return m_info.nextcost() != 0 ? m_info.nextcost() : the<CGlobalCfg>().row().goldqianghun();
}

void CQianghunControl::notifyWeaponBook() const {
  the<NotificationControl>().pushNotification(ENTRY_SOUL_CARDS, kFreeCardTag, hasFreeTimes());
}

void CQianghunControl::doQianghunInfoRsp(const vmsg::CSQiangHunInfo& info) {
  m_info = info;
  notifyWeaponBook();
  m_panel.ifOpen(&CQianghunPanel::updateUI);
}

void CQianghunControl::doFlopRsp(const vmsg::CSQiangHunInfo& info) {
  m_info = info;
  notifyWeaponBook();
  m_panel.ifOpen(&CQianghunPanel::updateCard);
  the<BagControl>().sendQueryBagInfoRqst();
}

// Midnight may have closed the layer.
void CQianghunControl::onRefused() { m_panel.ifOpen(&CQianghunPanel::query); }
