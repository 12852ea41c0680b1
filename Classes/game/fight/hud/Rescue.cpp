/*
 * Prepares the two paid rescues and carries a purchase through. Each factory joins an item, a
 * price, a question and a request function; buy sends that request at once if the bag has the
 * item, else after the player has agreed to the gold. The price is read when the factory runs, so
 * a Rescue that is kept does not follow later changes.
 */
#include "Classes/game/fight/hud/Rescue.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/tips/TipControl.h"

namespace {

constexpr int kRevivalQuestion = 2014;
constexpr int kRefillQuestion = 2015;

CFightProxy& proxy() { return the<CFightControl>().getFightProxy(); }

}  // namespace

Rescue Rescue::revival() {
  const uint32_t next = the<CFightObj>().getReliveCost();
  // A cost of 0 from the fight object selects the price in the global config instead.
  return {vmsg::ITEM_ID_RELIVE, next ? next : the<CGlobalCfg>().row().relive1stcost(),
          kRevivalQuestion,
          [](bool withItem, uint32_t item, int at) { proxy().sendReliveRqst(withItem, item, at); }};
}

Rescue Rescue::refill() {
  const uint32_t next = the<CFightObj>().getFillBulletCost();
  return {vmsg::ITEM_ID_BULLETS, next ? next : the<CGlobalCfg>().row().bulletbasecost(),
          kRefillQuestion, [](bool withItem, uint32_t item, int at) {
            proxy().sendBuyBulletRqst(withItem, item, at);
          }};
}

uint32_t Rescue::itemCount() const { return the<BagControl>().getItemCnt(m_item); }

void Rescue::buy(eng::Object& asker) const {
  if (itemCount() > 0) {
    // The request names the item's place in the bag, so it is looked up right before sending.
    m_request(true, m_item, the<BagControl>().getIdxByItemCfgID(m_item));
    return BasePanel::showLoading();
  }
  // Captures a copy of the request and not this, since RescuePanel calls buy on a temporary that
  // is gone before the player answers.
  const auto payWithGold = [request = m_request] {
    request(false, 0, -1);
    BasePanel::showLoading();
  };
  the<TipControl>().GoldCostTip(m_price, {&asker, payWithGold}, TextStr(m_question));
}
