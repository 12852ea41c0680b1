#pragma once
// The settings: music, sounds and the direction stick, and the way to log out.

#include "Classes/basic/panel/BasePanel.h"

class CSetPanel : public BasePanel {
public:
  CSetPanel() : BasePanel("ui_v2/set_panel_ui.ExportJson") {}

private:
  void initUI() override;
  void onOpen() override;
  void logOut();
};
