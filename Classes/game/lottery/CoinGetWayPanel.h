#pragma once
// Opens when the coins for a draw are short, and leads to where more can be had.

#include "Classes/basic/panel/BasePanel.h"

class CoinGetWayPanel : public BasePanel {
public:
  CoinGetWayPanel() : BasePanel("ui_v2/CoinGetWayPanelUI.ExportJson") {}

private:
  void onOpen() override;
  void leaveFor(unsigned entry);

  Child<eng::ui::Layout> m_entries{*this, "entry_layout"};
};
