#pragma once
// The player's last fights, the newest on top. A lost defence can be fought back from here.

#include "Classes/basic/panel/BasePanel.h"

class CRecordPanel : public BasePanel {
public:
  CRecordPanel() : BasePanel("ui_v2/record_panel_ui.ExportJson") {}

  void updateUI();

private:
  void onOpen() override;
  void onClose() override;

  Child<eng::ui::ListView> m_list{*this, "record_list"};
  Child<eng::ui::Label> m_none{*this, "tip_txt"};
};
