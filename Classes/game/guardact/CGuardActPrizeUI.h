#pragma once
// What the player has dealt in the common defence, and the coins that it is worth.

#include "Classes/basic/panel/BaseLayout.h"

class CGuardActPrizeUI : public BaseLayout {
public:
  CGuardActPrizeUI() : BaseLayout("ui_v2/act_guard_prize_ui.ExportJson") {}

  void updateMyContrNum(uint32_t damage) { m_damage->setText(std::to_string(damage)); }
  void updateMyCoinNum(uint32_t coins) { m_coins->setText(std::to_string(coins)); }

private:
  void initUI() override { setTouchEnabled(false); }

  Child<eng::ui::Label> m_damage{*this, "total_val_txt"};
  Child<eng::ui::Label> m_coins{*this, "kill_award_txt"};
};
