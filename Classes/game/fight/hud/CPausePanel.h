#pragma once
// Stops the game's time while it is open. The player goes on, or gives the fight up: that is posted
// as a notification, when the time runs again.

#include "Classes/basic/panel/BasePanel.h"

class CPausePanel : public BasePanel {
public:
  static constexpr char GIVEUP_FIGHT_EVENT[] = "giveup_fight_event";

  CPausePanel() : BasePanel("ui_v2/fight_pause_panel_ui.ExportJson") {}

  // However it leaves, also with its scene.
  void onLeave() override;

private:
  void initUI() override;
  void onOpen() override;
  void giveUp();
};
