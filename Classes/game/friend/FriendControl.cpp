#include "Classes/game/friend/FriendControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/warmap/CLevelControl.h"

FriendProxy::FriendProxy() {
  listen({
      REPLY(vmsg::CMD_FRIEND_QUERY, friendrespond, friendqueryrsp, the<FriendControl>().doQueryRsp),
  });
}

void FriendControl::doQueryRsp(const vmsg::CSFriendQueryRsp& friends) {
  m_friends = friends;
  the<CLevelControl>().doQueryFriendLstRsp();
}
