#pragma once
// A player in the friends' panel, with the buttons of the tab that he stands under.

#include "Classes/ProtoDescCpp/CSFriendMsg.pb.h"
#include "Classes/basic/panel/BaseLayout.h"

class FriendListItemUI : public BaseLayout {
public:
  enum Stat { FRIEND, APPLICANT, PROPOSED };

  FriendListItemUI() : BaseLayout("ui_v2/friend_panel_item.ExportJson") {}

  void setInfo(const vmsg::CSOneFriend& player);
  // After setInfo().
  void setStat(Stat stat);

private:
  uint32_t uin() const { return static_cast<uint32_t>(m_player.uin()); }
  // Shows the button under that noun.
  void offer(eng::ui::Button& button, int noun, void (FriendListItemUI::*act)());
  void offerStamina();

  void give();
  void collect();
  void chat();
  void accept();
  void refuse();
  void ask();
  void showRole();

  vmsg::CSOneFriend m_player;
  Child<eng::ui::Button> m_left{*this, "btn_one"};
  Child<eng::ui::Button> m_right{*this, "btn_two"};
  Child<eng::ui::Button> m_single{*this, "btn_single"};
};
