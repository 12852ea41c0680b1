/*
 * Advises a player after a lost fight: buttons of entries that make him stronger, and beside them
 * either the offer of the next VIP level or, at the top level, another layout in its place. initUI
 * prepares the number label and the buttons, while onOpen chooses the layout and fills it from the
 * player's present level. Each button closes this panel before it opens what was chosen.
 */
#include "Classes/game/warmap/result/BeStrongerPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/shop/RmbShopPanel.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/vip/VIPControl.h"
#include "Classes/game/vip/VIPPanel.h"
#include "Classes/game/vip/VipLine.h"
#include "Classes/game/vip/VipOffer.h"
#include "Classes/game/warmap/result/Advice.h"

using namespace eng;

bool BeStrongerPanel::isMeetAutoOpen() { return the<CFightControl>().isLastFightFailed(); }

void BeStrongerPanel::initUI() {
  m_nextLevel = VipLine::addLevelNumber(m_offer);
  m_nextLevel->setPosition(VipLine::behind(widget<ui::Label>("become_txt")));
  whenTapped("privilege_btn", [this] { changeFor(the<VIPControl>().getVIPPanel()); });
  whenTapped({"vip_intro_layout/charge_btn", "top_vip_layout/charge_btn"},
             [this] { changeFor(the<ShopControl>().getRmbShopPanel()); });
}

void BeStrongerPanel::onOpen() {
  // With the flag cleared, isMeetAutoOpen answers false until another lost fight sets it, so one
  // defeat opens the panel once.
  the<CFightControl>().setLastFightFailed(false);
  showAdvice(widget<ui::Layout>("entrys_list"), kEntriesToGrowStronger,
             {this, &BeStrongerPanel::enter});
  const bool isAtTop = VipOffer::isAtTop();
  m_offer->setEnabled(!isAtTop);
  widget<ui::Layout>("top_vip_layout").setEnabled(isAtTop);
  if (!isAtTop) showVipOffer();
}

void BeStrongerPanel::showVipOffer() {
  const unsigned level = the<UserObj>().info.VIPLv;
  // A player at level 3 sees 4 here. onOpen skips this method at the top level, where no next one
  // exists.
  VipLine::showLevel(*m_nextLevel, level + 1);
  widget<ui::Label>("vip_package_title_txt").setText(VipOffer::packageTitle());
  m_package.show(VipOffer::packageThings(level == 0));
}

void BeStrongerPanel::enter(unsigned entry) {
  close();
  the<EntryControl>().enter(entry);
}

void BeStrongerPanel::changeFor(BasePanel& next) {
  close();
  next.open();
}
