#pragma once
// The arena's store: a few offers for medals, the time until new ones come, and new ones for gold.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/Countdown.h"

class CExchangePanel : public BasePanel {
public:
  CExchangePanel()
      : BasePanel("ui_v2/exchange_panel_ui.ExportJson",
                  {.clickOutToClose = false, .moneyBar = true}) {}

  void updateUI();

private:
  void initUI() override { whenTapped("refresh_btn", &CExchangePanel::buyNewGoods); }
  void onOpen() override;
  void onClose() override { m_untilNewGoods.stop(); }
  void query() override;
  void buyNewGoods();

  Child<eng::ui::Layout> m_shelf{*this, "item_layout"};
  Child<eng::ui::Label> m_medals{*this, "top_layout/coin_txt"};
  Countdown m_untilNewGoods{*this, "time_txt", {this, &CExchangePanel::query}};
};
