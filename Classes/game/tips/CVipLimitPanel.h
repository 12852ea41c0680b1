#pragma once
// Tells that a VIP limit is reached, and leads to the shop.

#include "Classes/basic/panel/BasePanel.h"

class CVipLimitPanel : public BasePanel {
public:
  CVipLimitPanel() : BasePanel("ui_v2/vip_limit_panel_ui.ExportJson") {}

  void updateUI(const std::string& text) { m_text->setText(text); }

private:
  void initUI() override;
  void charge();

  Child<eng::ui::Label> m_text{*this, "desc_txt"};
};
