/*
 * Shows a price and judges at that moment whether the player can pay. Nothing here watches the
 * purse, so the colour stays as it was until show() is called again with the same price.
 */
#include "Classes/game/shop/goods/PriceTag.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/login/UserObj.h"

void PriceTag::show(unsigned currency, unsigned amount) {
  const bool isCoins = currency == vmsg::THING_COIN;
  const UserObj& user = the<UserObj>();
  const bool canPay = isCoins ? user.canPayCoin(amount) : user.canPayGold(amount);
  m_icon->setVisible(true);
  m_icon->setPicture(ItemUtils::getCurrencyIcon(currency));
  showNeed(*m_amount, std::to_string(amount), canPay);
}

void PriceTag::clear() {
  m_icon->setVisible(false);
  m_amount->setText("");
}
