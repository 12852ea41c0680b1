#pragma once
// The two ways out of the war against the world boss.

#include "Classes/ProtoDescCpp/CSBossChallengeMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"

// Asks whether the player wants to leave. The war goes on meanwhile.
class CBossWarQuitPanel : public BasePanel {
public:
  CBossWarQuitPanel() : BasePanel("ui_v2/boss_war_quit_panel_ui.ExportJson") {}

private:
  void initUI() override;
};

// Tells who has killed the boss, or that nobody has.
class CBossWarOverPanel : public BasePanel {
public:
  CBossWarOverPanel()
      : BasePanel("ui_v2/boss_war_over_panel_ui.ExportJson", {.clickOutToClose = false}) {}

  void updateUI(const vmsg::CSBossChallengeStateNotification& end);

private:
  void initUI() override;
};
