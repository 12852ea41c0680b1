#pragma once
// Tells what one hidden box of a stage holds, and what opens it. Any tap closes it.

#include "Classes/basic/panel/BasePanel.h"

class AwardBoxTipPanel : public BasePanel {
public:
  AwardBoxTipPanel() : BasePanel("ui_v2/AwardBoxTipPanelUI.ExportJson") {}

  void show(uint32_t conditionType, uint32_t conditionValue, uint32_t packageID);

private:
  void initUI() override;

  Child<eng::ui::Image> m_icon{*this, "icon_img"};
  Child<eng::ui::Label> m_count{*this, "item_cnt_txt"};
  Child<eng::ui::Label> m_condition{*this, "cond_desc_txt"};
};
