#pragma once
// Lets the player take one of his friends along into the stage that is being entered, or nobody.
// Those who have helped least stand first.

#include "Classes/ProtoDescCpp/CSFriendMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"

// One friend of the list.
class FriendHelpItem : public BaseLayout {
public:
  FriendHelpItem() : BaseLayout("ui_v2/friend_help_item_ui.ExportJson") {}

  void setInfo(const vmsg::CSOneFriend& info);
  const vmsg::CSOneFriend& getInfo() const { return m_info; }
  void setSelected(bool isSelected);

private:
  vmsg::CSOneFriend m_info;
};

class FriendHelpPanel : public BasePanel {
public:
  FriendHelpPanel() : BasePanel("ui_v2/friend_help_panel_ui.ExportJson") {}

  // The list of friends has come.
  void updateUI();

private:
  void initUI() override;
  void onOpen() override { clear(); }
  void onClose() override;

  void clear();
  void choose(eng::ui::ListView& list, int row);
  void doStartFight();

  eng::Ref<FriendHelpItem> m_selected;

  Child<eng::ui::ListView> m_friends{*this, "table"};
  Child<eng::ui::Image> m_noFriends{*this, "no_friend_tip"};
};
