#pragma once
// Sells one or ten of an item, for coins or for gold. The caller opens it and names the item; the
// server's answer closes it.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/IconFrameCell.h"

class CBuyItemPanel : public BasePanel {
public:
  CBuyItemPanel() : BasePanel("ui_v2/buy_item_panel_ui.ExportJson") {}

  void setCfgID(uint32_t item, uint32_t thingType);

private:
  void initUI() override;
  void onClose() override { closeLoading(); }
  void offer(uint32_t count);
  void buy(uint32_t count);

  uint32_t m_item = 0;
  uint32_t m_thingType = 0;
  const eng::Ref<IconFrameCell> m_icon = eng::make<IconFrameCell>();
};
