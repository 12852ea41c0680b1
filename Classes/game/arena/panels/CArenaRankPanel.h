#pragma once
// The best players of each arena level, with a tab for each. It opens on the player's own.

#include <optional>

#include "Classes/ProtoDescCpp/CSRankMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/TabRow.h"

class CArenaRankPanel : public BasePanel {
public:
  CArenaRankPanel() : BasePanel("ui_v2/arena_rank_panel_ui.ExportJson") {}

  void updateUI(const vmsg::CSRankQueryArenaArmyRankRsp& ranking);

private:
  void initUI() override;
  void onOpen() override;
  void showTab(int tab);
  // The highest level has the first tab.
  int tabCount() const { return static_cast<int>(m_tabList->items().size()); }
  uint32_t levelOf(int tab) const { return static_cast<uint32_t>(tabCount() - tab); }

  Child<eng::ui::ListView> m_tabList{*this, "tab_list"};
  std::optional<TabRow> m_tabs;
  Child<eng::ui::ListView> m_table{*this, "table"};
  Child<eng::ui::Label> m_nobody{*this, "tip_txt"};
  Child<eng::ui::Label> m_myLevel{*this, "my_lv_txt"};
  Child<eng::ui::Label> m_myRank{*this, "my_rank_txt"};
};
