/*
 * Wires two buttons: cancel just closes the panel, while charge opens the real-money shop and then
 * closes it.
 */
#include "Classes/game/tips/CVipLimitPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/shop/RmbShopPanel.h"
#include "Classes/game/shop/ShopControl.h"

void CVipLimitPanel::initUI() {
  whenTapped("cancel_btn", &CVipLimitPanel::close);
  whenTapped("charge_btn", &CVipLimitPanel::charge);
}

void CVipLimitPanel::charge() {
  the<ShopControl>().getRmbShopPanel().open();
  close();
}
