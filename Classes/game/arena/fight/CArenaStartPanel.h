#pragma once
// Explains the arena before a player's first fight. A tap anywhere closes it and raises START_PVP.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/event/CQEventDispatcher.h"

class CArenaStartPanel : public BasePanel, public CQEventDispatcher {
public:
  static constexpr char START_PVP[] = "start_pvp";

  CArenaStartPanel()
      : BasePanel("ui_v2/pvp_enter_panel_ui.ExportJson", {.clickOutToClose = false}) {}

private:
  void initUI() override;
  void onOpen() override;
  void start();

  Child<eng::ui::Image> m_tip{*this, "tip_img"};
};
