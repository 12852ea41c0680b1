#pragma once
// Asks a player to be a friend, by his name.

#include "Classes/basic/panel/BasePanel.h"
#include "engine/ui/TextField.h"

class FriendAddPanelUI : public BasePanel {
public:
  FriendAddPanelUI() : BasePanel("ui_v2/friend_add_panel_ui.ExportJson") {}

private:
  void initUI() override { whenTapped("do_add_btn", &FriendAddPanelUI::ask); }
  void onClose() override { m_name->setText(""); }
  void ask();

  Child<eng::ui::TextField> m_name{*this, "input_txt"};
};
