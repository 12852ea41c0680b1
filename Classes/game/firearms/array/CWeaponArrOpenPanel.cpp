/*
 * Shows the condition for a locked place of the array and, on a tap, swaps the array's screens for
 * the shop.
 */
#include "Classes/game/firearms/array/CWeaponArrOpenPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponArrayOpenCfgMaster.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "Classes/game/firearms/array/CWeaponArrayPanel.h"
#include "Classes/game/shop/RmbShopPanel.h"
#include "Classes/game/shop/ShopControl.h"

void CWeaponArrOpenPanel::initUI() {
  whenTapped("cancel_btn", &CWeaponArrOpenPanel::close);
  whenTapped("charge_btn", &CWeaponArrOpenPanel::charge);
}

void CWeaponArrOpenPanel::openFor(int place) {
  open();
  // Places count from 0 but the rows from 1, so place 0 reads row 1.
  const auto number = static_cast<uint32_t>(place + 1);
  const auto* const row = the<CWeaponArrayOpenCfgMaster>().GetWeaponArrayOpenCfgByID(number);
  // Without a row the text is cleared, or the condition of the place shown before would stay.
  m_condition->setText(row ? row->desc() : "");
}

// The array's panel ends every wait when it closes, so the shop comes last.
void CWeaponArrOpenPanel::charge() {
  close();
  the<CWeaponLibControl>().getArrayPanel().close();
  the<ShopControl>().getRmbShopPanel().open();
}
