/*
 * Shows the advice buttons and the VIP offer when a stage is lost, choosing between the offer and
 * a plain text by whether the player is at the top level. The ways out all end in leave, which
 * closes the panel and returns to the city; leaveFor also notes an entry on the way.
 */
#include "Classes/game/warmap/result/CFailPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/vip/VipLine.h"
#include "Classes/game/vip/VipOffer.h"
#include "Classes/game/warmap/result/Advice.h"

using namespace eng;

void CFailPanel::initUI() {
  m_nextLevel = VipLine::addLevelNumber(m_offer);
  m_nextLevel->setPosition(VipLine::behind(m_become));
  whenTapped("exit_btn", &CFailPanel::leave);
  whenTapped("charge_btn", [this] { leaveFor(ENTRY_GOLD_STORE); });
}

void CFailPanel::onOpen() {
  showAdvice(widget<ui::Layout>("entrys_list"), kEntriesToGrowStronger,
             {this, &CFailPanel::leaveFor});
  const bool isAtTop = VipOffer::isAtTop();
  m_offer->setEnabled(!isAtTop);
  widget<ui::Widget>("top_vip_txt").setEnabled(isAtTop);
  if (!isAtTop) showVipOffer();
}

void CFailPanel::showVipOffer() {
  VipLine::showLevel(*m_nextLevel, the<UserObj>().info.VIPLv + 1);
  // This text stands behind the number, so it is placed after showLevel has set the number's
  // digits.
  widget<ui::Label>("own_txt").setPosition(VipLine::behind(*m_nextLevel));
  widget<ui::Label>("package_title_txt").setText(VipOffer::packageTitle());
  m_package.show(VipOffer::packageThings(VipOffer::hasNeverCharged()));
}

void CFailPanel::leave() {
  close();
  the<CityControl>().returnToCity();
}

void CFailPanel::leaveFor(unsigned entry) {
  // Noted before the return begins, so that the city has the entry at hand when it appears.
  the<CityControl>().setDelayedEntryID(entry);
  leave();
}
