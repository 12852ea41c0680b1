#pragma once
// The player's friends, those who have asked to become one, and those whom the server proposes.
// Keeps the three lists and the panels, and marks the entry while a request or a gift waits.

#include <set>

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/friend/FriendProxy.h"

class FriendAddPanelUI;
class FriendPanelUI;
class FriendProposePanel;

class FriendControl {
public:
  FriendProxy& getProxy() { return m_proxy; }

  FriendPanelUI& getFriendPanelUI();
  FriendAddPanelUI& getFriendAddPanelUI();
  FriendProposePanel& getProposePanel();
  bool isFriendPanelOpen() const;

  const vmsg::CSFriendQueryRsp& getFriendInfo() const { return m_friends; }
  // Without those who had been asked when they came, or one by one since.
  const vmsg::CSProposeFriendRsp& getProposals() const { return m_proposals; }
  bool isMyFriend(uint32_t uin) const;
  unsigned getRequestCount() const { return m_requestCount; }

  // --- Stamina
  bool hasGivenTo(uint32_t uin) const;
  bool hasGiftFrom(uint32_t uin) const;
  // The gifts that wait; none once today's are collected.
  unsigned getGiftCount() const;

  // The city's entry may have opened since its list came.
  void updateMark() const;

  // --- The server's answers
  void doQueryRsp(const vmsg::CSFriendQueryRsp& friends);
  void doFriendReqNumNotify(uint32_t count);
  void doProposeRsp(const vmsg::CSProposeFriendRsp& proposals);
  void doSendAddReqRsp(uint64_t uin);
  void doBatchAddReqRsp(const vmsg::CSBatchAddUinLst& asked);
  void doAdminAddRsp(const vmsg::CSOneFriend& accepted);
  void doAdminRefuseUin(uint64_t uin);
  void doDelFriendRsp(uint64_t uin);
  void doAddBlackRsp(const vmsg::CSOneFriend& banned);
  void doClearBlacklistRsp();
  void doSendManualRsp(const vmsg::CSSendManualRsp& given);
  void doRecvManualRsp(const vmsg::CSRecvManualRsp& collected);

private:
  void showRequests();
  void showFriends();
  void dropAskedProposals();
  void showProposals();
  void confirmRequest();

  FriendProxy m_proxy;
  vmsg::CSFriendQueryRsp m_friends;
  vmsg::CSProposeFriendRsp m_proposals;
  std::set<uint64_t> m_asked;
  unsigned m_requestCount = 0;  // the server may tell it without the list

  OnDemand<FriendPanelUI> m_panel;
  OnDemand<FriendAddPanelUI> m_addPanel;
  OnDemand<FriendProposePanel> m_proposePanel;
};
