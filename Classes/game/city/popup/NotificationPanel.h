#pragma once
// Tells the oldest notice that waits, and leads to its feature. A notice that the player turns down
// rests for a minute.

#include <optional>

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/game/city/NotificationControl.h"

class NotificationPanel : public BasePanel {
public:
  NotificationPanel() : BasePanel("ui_v2/NotificationPanelUI.ExportJson") {}

private:
  void initUI() override { whenTapped("goto_btn", &NotificationPanel::follow); }
  void onOpen() override;
  void onClose() override;
  void follow();

  std::optional<NotificationControl::Notification> m_shown;
};
