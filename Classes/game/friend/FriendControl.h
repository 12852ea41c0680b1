#pragma once
// The player's friends.

#include "Classes/ProtoDescCpp/CSFriendMsg.pb.h"
#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/friend/FriendProposePanel.h"

class FriendProxy {
public:
  void sendQueryFriendRqst() {}
};

class FriendControl {
public:
  FriendProxy& getProxy() { return m_proxy; }
  const vmsg::CSFriendQueryRsp& getFriendInfo() const { return m_friends; }
  FriendProposePanel& getProposePanel() { return m_proposePanel.get(); }

private:
  FriendProxy m_proxy;
  vmsg::CSFriendQueryRsp m_friends;
  OnDemand<FriendProposePanel> m_proposePanel;
};
