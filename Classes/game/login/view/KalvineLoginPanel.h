#pragma once
// Lets the player choose the account to log in with, on the one platform that offers two.

#include "Classes/basic/panel/BasePanel.h"

class KalvineLoginPanel : public BasePanel {
public:
  KalvineLoginPanel()
      : BasePanel("ui_v2/KalvineLoginPanelUI.ExportJson", {.clickOutToClose = false}) {}

private:
  void initUI() override;
  void loginWith(const char* account);
};
