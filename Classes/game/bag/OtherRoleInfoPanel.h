#pragma once
// Another player's hero, what he wears, and the button that makes him a friend or ends that. Opened
// by BagControl::requestOtherRoleInfo().

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/game/bag/role/DetailInfoLayout.h"
#include "Classes/game/bag/role/RoleCardLayout.h"

class OtherRoleInfoPanel : public BasePanel {
public:
  OtherRoleInfoPanel();

  // Shows the player whom the server has told of last.
  void updateUI();

private:
  void initUI() override;
  void onOpen() override { showLoading(); }
  void onClose() override;
  void changeFriendship();

  RoleCardLayout m_card;
  DetailInfoLayout m_details;
  Child<eng::ui::Button> m_friendButton{*this, "bag_toggle_btn"};
  bool m_offersRemoval = false;
};
