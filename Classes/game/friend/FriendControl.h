#pragma once
// The player's friends.

#include "Classes/basic/net/QBaseProxy.h"
#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/friend/FriendProposePanel.h"

class FriendProxy : public QBaseProxy {
public:
  FriendProxy();

  void sendQueryFriendRqst() { request(vmsg::CMD_FRIEND_QUERY); }
};

class FriendControl {
public:
  FriendProxy& getProxy() { return m_proxy; }
  void doQueryRsp(const vmsg::CSFriendQueryRsp& friends);
  const vmsg::CSFriendQueryRsp& getFriendInfo() const { return m_friends; }
  FriendProposePanel& getProposePanel() { return m_proposePanel.get(); }

private:
  FriendProxy m_proxy;
  vmsg::CSFriendQueryRsp m_friends;
  OnDemand<FriendProposePanel> m_proposePanel;
};
