#pragma once
// The paid draws behind one of the lottery's doors, with their prices.

#include "Classes/basic/panel/BasePanel.h"

class LotteryStartPanel : public BasePanel {
public:
  LotteryStartPanel() : BasePanel("ui_v2/LotteryStartPanelUI.ExportJson", {.moneyBar = true}) {}

  // Shows the door that has this type of draw. A single one may be free; then it costs 0 until the
  // server has told anew.
  void openWithLotteryType(uint32_t type, bool isFree = false);
  void updateUI();

private:
  void initUI() override;

  Child<eng::ui::AtlasLabel> m_goldDrawsToWeapon{*this, "gold_lot_certainly_txt"};
  Child<eng::ui::AtlasLabel> m_vipDrawsToWeapon{*this, "vip_lot_certainly_txt"};
};
