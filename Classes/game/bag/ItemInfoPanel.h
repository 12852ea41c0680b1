#pragma once
// Tells about one thing of any kind; items of the bag are sold and used here. The caller opens it,
// and names the thing by updateInfo().

#include "Classes/basic/panel/BasePanel.h"

class ItemInfoPanel : public BasePanel {
public:
  ItemInfoPanel() : BasePanel("ui_v2/ItemInfoPanelUI.ExportJson") {}

  // The cell is that of the bag; it matters only with an action.
  void updateInfo(uint32_t cfgID, uint32_t thingType, bool withAction, uint32_t count, int cell);

private:
  enum class Action { NONE, USE, SELL };

  void initUI() override { whenTapped(*m_button, &ItemInfoPanel::act); }
  void showIcon(uint32_t thingType);
  void offer(Action action);
  void act();

  uint32_t m_cfgID = 0;
  int m_cell = -1;
  Action m_action = Action::NONE;
  Child<eng::ui::Button> m_button{*this, "use_btn"};
  Child<eng::ui::Label> m_price{*this, "sale_price_val_txt"};
};
