#pragma once
// Proposes players as friends, and asks all of them with one tap. For a player who has nobody to
// take along into a stage.

#include "Classes/ProtoDescCpp/CSFriendMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"

class FriendProposeItem : public BaseLayout {
public:
  FriendProposeItem() : BaseLayout("ui_v2/friend_propose_item_ui.ExportJson") {}

  void setInfo(const vmsg::CSOneFriend& player);
};

class FriendProposePanel : public BasePanel {
public:
  FriendProposePanel() : BasePanel("ui_v2/friend_propose_panel_ui.ExportJson") {}

  // From what FriendControl holds.
  void updateUI();

private:
  void initUI() override { whenTapped("do_auto_add_btn", &FriendProposePanel::askAll); }
  void onOpen() override;
  void askAll();

  Child<eng::ui::ListView> m_list{*this, "table"};
};
