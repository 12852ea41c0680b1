#pragma once
// All servers to choose from, and on the left those that the player was on before.

#include "Classes/basic/panel/BasePanel.h"

class SvrCell;

class ChooseSvrPanel : public BasePanel {
public:
  ChooseSvrPanel() : BasePanel("ui_v2/ChooseSvrPanelUI.ExportJson") {}

  // The server list has come. Does nothing while the panel is closed.
  void updateSvrList();

private:
  void initUI() override;
  void onOpen() override;
  void choose(SvrCell& cell);

  Child<eng::ui::ListView> m_recent{*this, "recent_login_list"};
  Child<eng::ui::ScrollView> m_all{*this, "svr_list_scroll"};
};
