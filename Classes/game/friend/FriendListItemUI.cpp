/*
 * Fills one row with a player and turns taps into requests to the server. setInfo() keeps the
 * player, whom the tap handlers read later, and setStat() then picks the buttons for the tab. A
 * request raises the loading wait but doesn't change the row: the answer goes to FriendControl,
 * whose refresh of the panel fills the rows again.
 */
#include "Classes/game/friend/FriendListItemUI.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/HeroHead.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/chat/ChatControl.h"
#include "Classes/game/friend/FriendControl.h"
#include "Classes/game/friend/FriendPanelUI.h"

using namespace eng;

namespace {

enum Nouns {
  NOUN_ADD = 1009,
  NOUN_REFUSE = 1010,
  NOUN_CHAT = 1012,
  NOUN_GIVE = 1013,
  NOUN_COLLECT = 1024,
};
constexpr float kNameWidth = 540;

FriendProxy& proxy() { return the<FriendControl>().getProxy(); }

}  // namespace

void FriendListItemUI::setInfo(const vmsg::CSOneFriend& player) {
  m_player = player;
  setFittedText(widget<ui::Label>("name_txt"), player.name(), kNameWidth);
  widget<ui::Label>("lv_txt").setText("Lv." + intToString(player.level()));
  widget<ui::Label>("fp_txt").setText(intToString(player.fightpower()));
  showHeroHead(widget<ui::Image>("head_img"), player.showid());
}

void FriendListItemUI::setStat(Stat stat) {
  // offer() only switches buttons on, so they start disabled. A friend who has been given his
  // stamina and from whom no gift waits keeps m_left off.
  for (ui::Button* const button : {&*m_left, &*m_right, &*m_single}) button->setEnabled(false);
  // Returns before the row itself is made tappable, so a proposed player has this one button and
  // no way to his role from here.
  if (stat == PROPOSED) return offer(m_single, NOUN_ADD, &FriendListItemUI::ask);

  whenTapped(*this, &FriendListItemUI::showRole);
  if (stat == FRIEND) {
    offerStamina();
    offer(m_right, NOUN_CHAT, &FriendListItemUI::chat);
  } else {
    offer(m_left, NOUN_ADD, &FriendListItemUI::accept);
    offer(m_right, NOUN_REFUSE, &FriendListItemUI::refuse);
  }
}

void FriendListItemUI::offer(ui::Button& button, int noun, void (FriendListItemUI::*act)()) {
  button.setEnabled(true);
  button.setTitle(NounStr(noun));
  whenTapped(button, act);
}

// His gift comes first.
void FriendListItemUI::offerStamina() {
  // With a gift waiting and none given yet, the button collects first. Once the refreshed list no
  // longer holds that gift, the same button gives.
  if (the<FriendControl>().hasGiftFrom(uin())) {
    m_left->setPictures("share/btn_green_down.png");
    offer(m_left, NOUN_COLLECT, &FriendListItemUI::collect);
  } else if (!the<FriendControl>().hasGivenTo(uin())) {
    m_left->setPictures("share/btn_green_up.png", "share/btn_green_down.png");
    offer(m_left, NOUN_GIVE, &FriendListItemUI::give);
  }
}

// The wait keeps a second tap from asking again.
void FriendListItemUI::give() {
  BasePanel::showLoading();
  proxy().sendSendManualRqst(uin());
}

void FriendListItemUI::collect() {
  BasePanel::showLoading();
  proxy().sendRecvManualRqst(uin());
}

void FriendListItemUI::accept() {
  BasePanel::showLoading();
  proxy().sendAdminAddRqst(uin());
}

void FriendListItemUI::refuse() {
  BasePanel::showLoading();
  proxy().sendAdminRefuseRqst(uin());
}

void FriendListItemUI::ask() {
  log("[trace]FriendListItemUI::onItemTouched,add friedn req:%s, uin %llu", m_player.name().c_str(),
      static_cast<unsigned long long>(m_player.uin()));
  BasePanel::showLoading();
  // Goes by name, where the other requests of this row go by uin; the proxy turns the name into a
  // zone nick.
  proxy().sendAddReqRqst(m_player.name());
}

void FriendListItemUI::chat() {
  the<ChatControl>().chatWith(uin(), m_player.name(), m_player.level(), m_player.showid());
  the<FriendControl>().getFriendPanelUI().close();
}

void FriendListItemUI::showRole() { the<BagControl>().requestOtherRoleInfo(uin()); }
