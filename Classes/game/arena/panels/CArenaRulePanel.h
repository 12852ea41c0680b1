#pragma once
// What each arena level gets every day, and below that the rules.

#include "Classes/basic/panel/BasePanel.h"

class CArenaRulePanel : public BasePanel {
public:
  CArenaRulePanel() : BasePanel("ui_v2/arena_rule_panel_ui.ExportJson") {}

private:
  void onOpen() override;

  Child<eng::ui::ListView> m_list{*this, "rule_list"};
};
