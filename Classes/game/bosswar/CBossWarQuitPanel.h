#pragma once
// Asks whether the player wants to leave the war against the world boss, which goes on meanwhile.

#include "Classes/basic/panel/BasePanel.h"

class CBossWarQuitPanel : public BasePanel {
public:
  CBossWarQuitPanel() : BasePanel("ui_v2/boss_war_quit_panel_ui.ExportJson") {}

private:
  void initUI() override;
};
