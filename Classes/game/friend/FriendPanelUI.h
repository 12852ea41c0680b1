#pragma once
// The friends, the waiting requests and the proposed players under three tabs. The list stays
// where it is scrolled to until another tab is chosen.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/basic/panel/TabRow.h"

class FriendPanelUI : public BasePanel, public GuideContainer {
public:
  FriendPanelUI()
      : BasePanel("ui_v2/friend_panel_ui.ExportJson", {.backgroundImage = true}),
        GuideContainer(GUIDE_UI_FRIEND) {}

  // From what FriendControl holds.
  void updateUI();
  void updateProposeRsp();

  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  void initUI() override;
  void onOpen() override;
  void query() override;
  void switchTab();
  void showRows();
  void showCounts();

  // In the order of FriendListItemUI::Stat.
  TabRow m_tabs{*this,
                {"tab_btn_friend", "tab_btn_admin", "tab_btn_propose"},
                {this, &FriendPanelUI::switchTab},
                TabRow::Titles::GROWING};
  Child<eng::ui::ListView> m_list{*this, "table"};
};
