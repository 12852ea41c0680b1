/*
 * Applies the server's answers to its own copies of the friend and proposal data, then refreshes
 * the panels that are open. showFriends() and showRequests() renew the mark on the city's entry
 * along with the friends' panel, while showProposals() serves the two panels that list proposals.
 * Panels read the lists back from here, so a list has to be changed before its panel is told.
 */
#include "Classes/game/friend/FriendControl.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/friend/FriendAddPanelUI.h"
#include "Classes/game/friend/FriendPanelUI.h"
#include "Classes/game/friend/FriendProposePanel.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/rules/Limits.h"

using eng::log;

namespace {

constexpr int kRequestSentText = 107;
constexpr unsigned kWaitingTag = 1;

// Whether he was in it.
bool removeFrom(google::protobuf::RepeatedPtrField<vmsg::CSOneFriend>& list, uint64_t uin) {
  const auto found = std::ranges::find(list, uin, &vmsg::CSOneFriend::uin);
  if (found == list.end()) return false;
  // Takes out the first match alone. Erasing moves the later entries, so found must not be used
  // afterwards.
  list.erase(found);
  return true;
}

}  // namespace

FriendPanelUI& FriendControl::getFriendPanelUI() { return m_panel.get(); }
FriendAddPanelUI& FriendControl::getFriendAddPanelUI() { return m_addPanel.get(); }
FriendProposePanel& FriendControl::getProposePanel() { return m_proposePanel.get(); }
bool FriendControl::isFriendPanelOpen() const { return m_panel.isOpen(); }

bool FriendControl::isMyFriend(uint32_t uin) const {
  return std::ranges::count(m_friends.friendlst(), uin, &vmsg::CSOneFriend::uin) > 0;
}

bool FriendControl::hasGivenTo(uint32_t uin) const {
  return std::ranges::count(m_friends.sendmanualuinlst(), uin) > 0;
}

bool FriendControl::hasGiftFrom(uint32_t uin) const {
  return std::ranges::count(m_friends.recvmanualuinlst(), uin) > 0;
}

unsigned FriendControl::getGiftCount() const {
  // Three gifts in the list count as 3 while recvmanualcnt is below kGiftsADay, and as 0 from the
  // moment it equals it.
  if (m_friends.recvmanualcnt() >= rules::kGiftsADay) return 0;
  return static_cast<unsigned>(m_friends.recvmanualuinlst_size());
}

// --- Friends and requests

void FriendControl::doQueryRsp(const vmsg::CSFriendQueryRsp& friends) {
  m_friends = friends;
  showRequests();
  the<CLevelControl>().doQueryFriendLstRsp();
}

void FriendControl::doAdminAddRsp(const vmsg::CSOneFriend& accepted) {
  // The blacklist is searched only when he isn't among the requests. A player found in neither
  // isn't added, so a repeated answer for an applicant who isn't blacklisted can't list him twice.
  const bool isKnown = removeFrom(*m_friends.mutable_adminreqlst(), accepted.uin()) ||
                       removeFrom(*m_friends.mutable_blacklst(), accepted.uin());
  if (!isKnown) return;
  *m_friends.add_friendlst() = accepted;
  showRequests();
}

void FriendControl::doAdminRefuseUin(uint64_t uin) {
  removeFrom(*m_friends.mutable_adminreqlst(), uin);
  m_requestCount = static_cast<uint32_t>(m_friends.adminreqlst_size());
  m_panel.ifOpen(&FriendPanelUI::updateUI);
}

void FriendControl::doDelFriendRsp(uint64_t uin) {
  removeFrom(*m_friends.mutable_friendlst(), uin);
  showFriends();
}

void FriendControl::doAddBlackRsp(const vmsg::CSOneFriend& banned) {
  // Somebody who isn't a friend here is not added to the blacklist, so a repeated answer makes no
  // second entry.
  if (!removeFrom(*m_friends.mutable_friendlst(), banned.uin())) return;
  *m_friends.add_blacklst() = banned;
  showFriends();
}

void FriendControl::doClearBlacklistRsp() {
  log("[trace]doClearBlacklistRsp");
  m_friends.clear_blacklst();
  showFriends();
}

void FriendControl::doSendManualRsp(const vmsg::CSSendManualRsp& given) {
  *m_friends.mutable_sendmanualuinlst() = given.sendmanualuinlst();
  showFriends();
}

void FriendControl::doRecvManualRsp(const vmsg::CSRecvManualRsp& collected) {
  // Count and list must both be in place before showFriends(), because getGiftCount() combines
  // them for the mark and for the tab's badge.
  m_friends.set_recvmanualcnt(collected.recvmanualcnt());
  *m_friends.mutable_recvmanualuinlst() = collected.recvmanualuinlst();
  showFriends();
}

void FriendControl::showRequests() {
  doFriendReqNumNotify(static_cast<uint32_t>(m_friends.adminreqlst_size()));
  m_panel.ifOpen(&FriendPanelUI::updateUI);
}

void FriendControl::showFriends() {
  updateMark();
  m_panel.ifOpen(&FriendPanelUI::updateUI);
}

void FriendControl::doFriendReqNumNotify(uint32_t count) {
  log("[trace]FriendControl::doFriendReqNumNotify,req num %d", count);
  m_requestCount = count;
  updateMark();
}

void FriendControl::updateMark() const {
  the<NotificationControl>().pushNotification(
      ENTRY_FRIENDS, kWaitingTag, m_friends.adminreqlst_size() > 0 || getGiftCount() > 0);
}

// --- Asking others

void FriendControl::doProposeRsp(const vmsg::CSProposeFriendRsp& proposals) {
  m_proposals = proposals;
  dropAskedProposals();
  showProposals();
}

void FriendControl::doSendAddReqRsp(uint64_t uin) {
  log("[trace]FriendControl::doSendAddReqRsp, rsp %lu", static_cast<unsigned long>(uin));
  m_asked.insert(uin);
  dropAskedProposals();
  confirmRequest();
}

// Unlike a single request, this leaves the players in m_proposals for now. They go when
// dropAskedProposals() next runs, on new proposals or on the answer to a single request.
void FriendControl::doBatchAddReqRsp(const vmsg::CSBatchAddUinLst& asked) {
  m_asked.insert(asked.uinlst().begin(), asked.uinlst().end());
  confirmRequest();
}

void FriendControl::confirmRequest() {
  // Needed even when the proposals are unchanged, as it also ends the wait of the open panels.
  showProposals();
  the<CommonDialog>().show(TextStr(kRequestSentText));
}

void FriendControl::dropAskedProposals() {
  // m_asked only grows, so a player once asked is left out of later proposals too. The loop walks
  // the set while removeFrom() shrinks the list, so no iterator of the loop is disturbed.
  for (const uint64_t uin : m_asked) removeFrom(*m_proposals.mutable_friendlst(), uin);
}

void FriendControl::showProposals() {
  m_proposePanel.ifOpen(&FriendProposePanel::updateUI);
  m_panel.ifOpen(&FriendPanelUI::updateProposeRsp);
}
