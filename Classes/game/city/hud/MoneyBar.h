#pragma once
// Coins, gold and stamina in the upper right corner, each with a button that buys more. It belongs
// to the city's screen, and is lent to the panel layer while a panel wants it.

#include "Classes/basic/panel/BaseLayout.h"

class MoneyBar : public BaseLayout {
public:
  explicit MoneyBar(eng::ui::Layout& host) : m_host(&host) {}
  bool init() override;

  // Into the screen's corner, as a child of that node.
  void moveTo(eng::Node& newParent);

  void updateCoin();
  void updateGold();
  void updateManual();

private:
  void initUI() override;

  eng::Ref<eng::ui::Layout> m_host;
  Child<eng::ui::Label> m_coin{*this, "coin_val_txt"};
  Child<eng::ui::Label> m_gold{*this, "gold_val_txt"};
  Child<eng::ui::Label> m_manual{*this, "manual_val_txt"};
  Child<eng::ui::Label> m_manualTimer{*this, "manual_timer_txt"};
  Child<eng::ui::Button> m_buyManual{*this, "manual_add_btn"};
};
