/*
 * Shows three tabs over one list, drawn from what FriendControl holds at that moment. Opening
 * sends two queries, whose answers come back through FriendControl as updateUI() and
 * updateProposeRsp(). showRows() and showCounts() keep no copy of the lists, so calling them again
 * is enough to catch up.
 */
#include "Classes/game/friend/FriendPanelUI.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/game/friend/FriendAddPanelUI.h"
#include "Classes/game/friend/FriendControl.h"
#include "Classes/game/friend/FriendListItemUI.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Vip.h"

using namespace eng;

namespace {

using Row = FriendListItemUI;

constexpr uint32_t kUsualFriendLimit = 60;

FriendControl& friends() { return the<FriendControl>(); }

// The references point into FriendControl's own messages, whose contents change with the next
// answer. Use them at once and don't keep them.
const auto& playersOf(Row::Stat tab) {
  if (tab == Row::PROPOSED) return friends().getProposals().friendlst();
  const vmsg::CSFriendQueryRsp& info = friends().getFriendInfo();
  return tab == Row::FRIEND ? info.friendlst() : info.adminreqlst();
}

void mark(ui::Button& tab, unsigned count) {
  // A tab 200 wide and 100 high passes 72 and 18, so the badge's place follows the size of the
  // tab.
  CToolUtils::badgeWidget(tab, count, tab.size().width * 0.36f, tab.size().height * 0.18f);
}

}  // namespace

void FriendPanelUI::initUI() {
  whenTapped("btn_add_new", [] { friends().getFriendAddPanelUI().open(); });
}

void FriendPanelUI::onOpen() {
  m_tabs.choose(Row::FRIEND);
  showCounts();
  query();
}

void FriendPanelUI::query() {
  friends().getProxy().sendQueryFriendRqst();
  friends().getProxy().sendGetProposeRqst();
  showLoading();
}

void FriendPanelUI::switchTab() {
  // Needed for a change of tab, where the list starts anew. A refresh calls showRows() by itself,
  // which keeps the scrolled place.
  m_list->removeAllItems();
  showRows();
  if (m_tabs.chosen() == Row::PROPOSED) guideShown();
}

void FriendPanelUI::updateUI() {
  closeLoading();
  showRows();
  showCounts();
  guideShown();
}

void FriendPanelUI::updateProposeRsp() {
  closeLoading();
  // Under another tab nothing is redrawn, since switchTab() reads the proposals afresh when theirs
  // is chosen.
  if (m_tabs.chosen() == Row::PROPOSED) showRows();
}

void FriendPanelUI::showRows() {
  const auto tab = static_cast<Row::Stat>(m_tabs.chosen());
  refillList<Row>(*m_list, playersOf(tab), [tab](Row& row, const vmsg::CSOneFriend& player) {
    row.setInfo(player);
    row.setStat(tab);
  });
  widget<ui::Label>("empty_txt").setVisible(m_list->items().empty());
}

void FriendPanelUI::showCounts() {
  // A privilege of 0 falls back to the usual limit: 12 friends then read 12/60, and with a
  // privilege of 80 they read 12/80.
  const uint32_t limit = rules::vipPrivilege(vmsg::VIP_FRIENDS, the<UserObj>().info.VIPLv);
  widget<ui::Label>("num_tip_txt")
      .setText(intToString(playersOf(Row::FRIEND).size()) + "/" +
               intToString(limit ? limit : kUsualFriendLimit));
  mark(widget<ui::Button>("tab_btn_friend"), friends().getGiftCount());
  mark(widget<ui::Button>("tab_btn_admin"), friends().getRequestCount());
}

Node* FriendPanelUI::getGuideNodeByName(const std::string& name) {
  if (name == "tab_recommend_friend_btn") return ifTappable(find("tab_btn_propose"));
  if (name != "add_friend_btn" || m_tabs.chosen() != Row::PROPOSED) return nullptr;
  // The guide points into the first row, so an empty list gives null.
  const ui::Widget* const first = m_list->item(0);
  return first ? ifTappable(first->find("btn_single")) : nullptr;
}
