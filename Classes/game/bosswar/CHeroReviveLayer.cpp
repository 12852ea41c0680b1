/*
 * Shows the price of a revival and, on a tap, has TipControl ask the player before buyRevival
 * sends the request.
 */
#include "Classes/game/bosswar/CHeroReviveLayer.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/bosswar/CBossWarControl.h"
#include "Classes/game/tips/TipControl.h"

using namespace eng;

namespace {

enum Texts { TEXT_BUY_REVIVAL = 2404 };

void buyRevival() {
  the<CBossWarControl>().getProxy().sendReliveRqst();
  BasePanel::showLoading();
}

}  // namespace

void CHeroReviveLayer::initUI() {
  CountdownCover::initUI();
  const uint32_t price = CBossWarControl::costs().relivecost();
  widget<ui::Label>("num_txt").setText(intToString(price));
  // The price is captured by value, so the sum asked for is the one shown on the layer.
  whenTapped("revive_btn", [price] {
    the<TipControl>().GoldCostTip(price, buyRevival, TextStr(TEXT_BUY_REVIVAL));
  });
}
