#pragma once
// The player's friends.

class FriendProxy {
public:
  void sendQueryFriendRqst() {}
};

class FriendControl {
public:
  FriendProxy& getProxy() { return m_proxy; }

private:
  FriendProxy m_proxy;
};
