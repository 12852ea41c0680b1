/*
 * Fills a list with the player's friends, lets him mark at most one, and passes that one's id to
 * CLevelControl::enterStage. The stage itself is not held here: it must already be in CLevelObj
 * when the fight is started. The list is empty from opening until the friends arrive, and each
 * arrival rebuilds it while keeping the choice.
 */
#include "Classes/game/warmap/FriendHelpPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/HeroHead.h"
#include "Classes/game/friend/FriendControl.h"
#include "Classes/game/friend/FriendProposePanel.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/game/warmap/CLevelObj.h"

using namespace eng;

// Leaves the item unselected, so a choice to be kept has to be marked again after this call.
void FriendHelpItem::setInfo(const vmsg::CSOneFriend& info) {
  m_info = info;
  setFittedText(widget<ui::Label>("name_txt"), info.name(), 270);
  widget<ui::Label>("fp_txt").setText(intToString(info.fightpower()));
  widget<ui::Label>("coin_txt").setText(intToString(info.invitecostcoin()));
  showHeroHead(widget<ui::Image>("head_img"), info.showid());
  setSelected(false);
}

void FriendHelpItem::setSelected(bool isSelected) {
  widget<ui::Image>("sel_icon").setVisible(isSelected);
  widget<ui::Image>("help_btn_img").setVisible(!isSelected);
}

void FriendHelpPanel::initUI() {
  m_friends->onSelect({this, &FriendHelpPanel::choose});
  whenTapped("do_auto_add_btn", &FriendHelpPanel::doStartFight);
  whenTapped("get_friend_btn", [] { the<FriendControl>().getProposePanel().open(); });
}

void FriendHelpPanel::onClose() {
  clear();
  closeLoading();
}

void FriendHelpPanel::clear() {
  // The reference would otherwise keep an item that is no longer in the list, and doStartFight
  // would still take that friend along.
  m_selected.reset();
  m_friends->removeAllItems();
  m_noFriends->setVisible(false);
}

void FriendHelpPanel::updateUI() {
  std::vector<vmsg::CSOneFriend> friends;
  for (const vmsg::CSOneFriend& each : the<FriendControl>().getFriendInfo().friendlst()) {
    if (each.uin() == the<UserObj>().info.uin)
      log("the fight friend is have myself , it's error");
    else
      friends.push_back(each);
  }
  // Stable, so friends with equal counts keep the order in which they came.
  std::ranges::stable_sort(friends, {}, &vmsg::CSOneFriend::fightcnt);

  // Must be read before clear(), which drops the selection. The items are made anew, so the choice
  // is carried over by id; a friend no longer in the list is simply not chosen again.
  const uint64_t chosen = m_selected ? m_selected->getInfo().uin() : 0;
  clear();
  m_noFriends->setVisible(friends.empty());
  fillList<FriendHelpItem>(*m_friends, friends, [&](FriendHelpItem& item, const auto& each) {
    item.setInfo(each);
    if (each.uin() != chosen) return;
    m_selected = &item;
    item.setSelected(true);
  });
}

void FriendHelpPanel::choose(ui::ListView& list, int row) {
  auto* const item = dynamic_cast<FriendHelpItem*>(list.item(static_cast<size_t>(row)));
  // If the coin check says no, the earlier choice stands.
  if (!item || !the<TipControl>().CoinCostTip(item->getInfo().invitecostcoin())) return;
  if (m_selected) m_selected->setSelected(false);
  // A second tap on the chosen friend takes the choice back: the item equals m_selected, so nobody
  // is selected.
  m_selected = item == m_selected.get() ? nullptr : item;
  if (m_selected) m_selected->setSelected(true);
}

void FriendHelpPanel::doStartFight() {
  // With nobody chosen this is 0, which enterStage takes as going alone.
  const auto companion = static_cast<uint32_t>(m_selected ? m_selected->getInfo().uin() : 0);
  the<CLevelControl>().enterStage(the<CLevelObj>().getEnterLevelID(), companion);
}
