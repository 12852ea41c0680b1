/*
 * An input panel whose hint stays hidden until an empty code is submitted, and is hidden again
 * when the panel closes.
 */
#pragma once
// Takes a gift code and sends it.

#include "Classes/basic/panel/BasePanel.h"
#include "engine/ui/TextField.h"

class CDKPanel : public BasePanel {
public:
  CDKPanel() : BasePanel("ui_v2/cdk_exchange_ui.ExportJson") {}

private:
  void initUI() override;
  void onClose() override { hideHint(); }
  void sureFun();
  void hideHint();

  Child<eng::ui::TextField> m_input{*this, "input_txt"};
  Child<eng::ui::Label> m_hint{*this, "tip_txt"};
};
