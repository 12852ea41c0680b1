/*
 * Supplies the two steps that GoodInfoPanel leaves to the black market: how many of a good the
 * player has, and the order. Each kind of thing is counted by the control that keeps it.
 */
#include "Classes/game/shop/goods/BlackShopItemInfoPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/frag/FragControl.h"
#include "Classes/game/refit/RefitControl.h"
#include "Classes/game/shop/ShopControl.h"

unsigned BlackShopItemInfoPanel::numberOf(const Good& good) const {
  const unsigned id = good.thing.cfgID;
  switch (good.thing.type) {
    case vmsg::THING_WEAPON:
      return the<CFireArmsObj>().getWeaponNumByCfgID(id);
    case vmsg::THING_FRAGMENT:
      return the<FragControl>().getNumByCfgID(id);
    case vmsg::THING_EQUIPMENT:
      return the<BagControl>().getEquipCnt(id);
    case vmsg::THING_PART:
      return the<RefitControl>().getItemCnt(id);
    // A kind without a case of its own is counted as an item in the bag.
    default:
      return the<BagControl>().getItemCnt(id);
  }
}

void BlackShopItemInfoPanel::order(unsigned slot) {
  the<ShopControl>().getProxy().sendBlackShopBuyRqst(slot);
}
