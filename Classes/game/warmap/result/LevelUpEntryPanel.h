#pragma once
// Lists the features that bring experience, and leads into them.

#include "Classes/basic/panel/BasePanel.h"

class LevelUpEntryPanel : public BasePanel {
public:
  LevelUpEntryPanel() : BasePanel("ui_v2/LevelUpEntryPanelUI.ExportJson") {}

private:
  void onOpen() override;
  void enter(unsigned entry);
};
