#pragma once
// The player's friends.

#include "Classes/basic/net/QBaseProxy.h"
#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/friend/FriendProposePanel.h"

class FriendProxy : public QBaseProxy {
public:
  FriendProxy();

  void sendQueryFriendRqst() { request(vmsg::CMD_FRIEND_QUERY); }
  void sendAddReqRqst(const std::string& nick) {
    request(vmsg::CMD_FRIEND_ADD)->mutable_friendrequest()->set_friendaddrqst(nick);
  }
  void sendDelRqst(uint32_t uin) {
    request(vmsg::CMD_FRIEND_DELETE)->mutable_friendrequest()->set_frienddelrqst(uin);
  }
};

class FriendControl {
public:
  FriendProxy& getProxy() { return m_proxy; }
  void doQueryRsp(const vmsg::CSFriendQueryRsp& friends);
  const vmsg::CSFriendQueryRsp& getFriendInfo() const { return m_friends; }
  bool isMyFriend(uint32_t /*uin*/) const { return false; }
  bool isFriendPanelOpen() const { return false; }
  FriendProposePanel& getProposePanel() { return m_proposePanel.get(); }

private:
  FriendProxy m_proxy;
  vmsg::CSFriendQueryRsp m_friends;
  OnDemand<FriendProposePanel> m_proposePanel;
};
