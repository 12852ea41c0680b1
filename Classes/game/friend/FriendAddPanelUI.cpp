/*
 * Sends the typed name as a friend request and closes; an empty name leaves the panel open.
 */
#include "Classes/game/friend/FriendAddPanelUI.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/friend/FriendControl.h"

void FriendAddPanelUI::ask() {
  if (m_name->text().empty()) return eng::log("do_add_btn,friend name can not be null");
  the<FriendControl>().getProxy().sendAddReqRqst(m_name->text());
  close();
}
