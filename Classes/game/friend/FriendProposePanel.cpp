/*
 * Lists the proposals that FriendControl holds and asks those players in one request. Opening
 * empties the list and sends a query; the answer reaches updateUI() by way of FriendControl, which
 * has by then dropped the players asked earlier.
 */
#include "Classes/game/friend/FriendProposePanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/HeroHead.h"
#include "Classes/game/friend/FriendControl.h"

using namespace eng;

namespace {

constexpr float kNameWidth = 265;

const auto& proposals() { return the<FriendControl>().getProposals().friendlst(); }

}  // namespace

void FriendProposeItem::setInfo(const vmsg::CSOneFriend& player) {
  setFittedText(widget<ui::Label>("name_txt"), player.name(), kNameWidth);
  widget<ui::Label>("fp_txt").setText(intToString(player.fightpower()));
  showHeroHead(widget<ui::Image>("head_img"), player.showid());
}

void FriendProposePanel::onOpen() {
  m_list->removeAllItems();
  the<FriendControl>().getProxy().sendGetProposeRqst();
  showLoading();
}

void FriendProposePanel::updateUI() {
  closeLoading();
  fillList<FriendProposeItem>(*m_list, proposals(), &FriendProposeItem::setInfo);
}

void FriendProposePanel::askAll() {
  // The request takes 32-bit uins, so the 64-bit ones are narrowed. With no proposals the proxy
  // sends nothing, and the panel still closes.
  std::vector<uint32_t> uins;
  for (const vmsg::CSOneFriend& player : proposals())
    uins.push_back(static_cast<uint32_t>(player.uin()));
  the<FriendControl>().getProxy().sendBatchAddRqst(uins);
  close();
}
