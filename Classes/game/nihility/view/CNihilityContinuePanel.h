#pragma once
// Offers to go on with a climb that was never ended. Who declines begins a new one.

#include "Classes/basic/panel/BasePanel.h"

class CNihilityContinuePanel : public BasePanel {
public:
  CNihilityContinuePanel() : BasePanel("ui_v2/nihility_continue_panel_ui.ExportJson") {}

private:
  void initUI() override;
  void decline();
};
