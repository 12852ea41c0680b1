/*
 * Wraps each friend command in a call that fills in what the request needs. Answers don't return
 * to the caller: they go to FriendControl's handlers, which refresh the open panels later.
 */
#pragma once
// Asks the server about the player's friends: who they are, who wants to be one, and the stamina
// that they give each other.

#include "Classes/basic/net/QBaseProxy.h"

class FriendProxy : public QBaseProxy {
public:
  FriendProxy();

  void sendQueryFriendRqst() { request(vmsg::CMD_FRIEND_QUERY); }
  // mutable_friendrequest() is called for its effect: it makes that part present in the message
  // although no field in it is set.
  void sendGetProposeRqst() { request(vmsg::CMD_FRIEND_QUERY_PROPOSED)->mutable_friendrequest(); }

  void sendAddReqRqst(const std::string& name);
  // Nothing for an empty list.
  void sendBatchAddRqst(const std::vector<uint32_t>& uins);
  // Takes 32 bits, while the players in the server's lists carry 64-bit uins; FriendListItemUI
  // narrows them before it calls.
  void sendAdminAddRqst(uint32_t uin) {
    request(vmsg::CMD_FRIEND_ACCEPT)->mutable_friendrequest()->set_adminaddfrienduin(uin);
  }
  void sendAdminRefuseRqst(uint32_t uin) {
    request(vmsg::CMD_FRIEND_REFUSE)->mutable_friendrequest()->set_adminrefuseuin(uin);
  }
  void sendDelRqst(uint32_t uin) {
    request(vmsg::CMD_FRIEND_DELETE)->mutable_friendrequest()->set_frienddelrqst(uin);
  }
  void sendAddBlackRqst(uint32_t uin) {
    request(vmsg::CMD_FRIEND_ADD_BLACK)->mutable_friendrequest()->set_addblackrqst(uin);
  }
  void sendClearBlacklistRqst() { request(vmsg::CMD_FRIEND_CLEAR_BLACK)->mutable_friendrequest(); }

  void sendSendManualRqst(uint32_t uin) {
    request(vmsg::CMD_FRIEND_SEND_MANUAL)->mutable_friendrequest()->set_sendmanualuin(uin);
  }
  void sendRecvManualRqst(uint32_t uin) {
    request(vmsg::CMD_FRIEND_RECEIVE_MANUAL)->mutable_friendrequest()->set_recvmanualuin(uin);
  }
  void sendRecvAllManualRqst() { request(vmsg::CMD_FRIEND_RECEIVE_ALL_MANUAL); }

  void fault(const vmsg::CSCommonErrMsg& error) override;
};
