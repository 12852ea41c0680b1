#pragma once
// Tells who has killed the world boss, or that nobody has, and leads back to the city.

#include "Classes/ProtoDescCpp/CSBossChallengeMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"

class CBossWarOverPanel : public BasePanel {
public:
  CBossWarOverPanel()
      : BasePanel("ui_v2/boss_war_over_panel_ui.ExportJson", {.clickOutToClose = false}) {}

  void updateUI(const vmsg::CSBossChallengeStateNotification& end);

private:
  void initUI() override;
};
