/*
 * Lists the private partners and draws the talk with the chosen one, both from what ChatControl
 * keeps, so the panel holds nothing but the partner's number. Opening fills the list and chooses
 * the first; a tap on a row chooses another. Each choice runs through choose(), which sets
 * m_partner before the talk is drawn anew. A new line arrives by pushChatRecord() and leads to the
 * same redrawing.
 */
#include "Classes/game/chat/SecretChatPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/HeroHead.h"
#include "Classes/ext/ExRichText.h"
#include "Classes/game/chat/ChatControl.h"
#include "Classes/game/chat/ChatMarkup.h"
#include "Classes/game/login/UserObj.h"

using namespace eng;

namespace {

constexpr float kNameWidth = 156;
constexpr float kBubbleGap = 8;

const ChatObj& heard() { return the<ChatControl>().getChatObj(); }

// A copy of a hidden piece of the panel's layout.
class Stamped : public BaseLayout {
public:
  // Has to run before updateUI() or setChatInfo(), since both look up widgets that come with the
  // copy.
  void stampFrom(const ui::Layout& pattern) {
    initLayoutWithUICopy(pattern);
    buildUI();
  }
};

class PlayerChatItem : public Stamped {
public:
  void updateUI(const ChatObj::Partner& partner) {
    m_uin = partner.uin;
    setFittedText(widget<ui::Label>("name_txt"), partner.name, kNameWidth);
    showHeroHead(widget<ui::Image>("head_img"), partner.showID);
  }
  void markIf(uint32_t chosen) { widget<ui::Image>("bg_selected_img").setVisible(m_uin == chosen); }

private:
  uint32_t m_uin = 0;
};

// The player's own lines stand on the right, the partner's mirrored on the left.
class MsgBubbleLayout : public Stamped {
public:
  // The text is laid out first, because the bubble, the row's height and every position follow
  // from its size.
  void setChatInfo(const vmsg::CSChatInfo& line) {
    const Ref<ExRichText> text = make<ExRichText>();
    text->setAnchor({0, 0});
    text->setAdaptToContent(false);
    text->setLimitWidth(kTextWidth);
    text->setText(chat::bubbleMarkup(line.msgcontent()));
    getRootLayout()->add(text);

    const Size words = text->contentSize();
    // Words of 200 by 60 give a bubble of 255 by 92; words of 20 by 30 would give 75 by 62 and are
    // raised to 100 by 72.
    const Size bubble{std::max(words.width + kBesideText + kBesideTail, kSmallest.width),
                      std::max(words.height + kRoomAroundLines, kSmallest.height)};
    getRootLayout()->setSize({size().width, bubble.height});
    setSize(getRootLayout()->size());

    const bool isOwn = line.senderuin() == the<UserObj>().info.uin;
    const float left = isOwn ? size().width - bubble.width : 0;
    auto& picture = widget<ui::Image>("bg_chat_msg_img");
    picture.setPicture(isOwn ? "share/chat_own.png" : "share/chat_other.png");
    picture.setSize(bubble);
    // The negative scale flips the partner's picture to the left of its position, so it is put at
    // the bubble's width to cover the space from 0 on.
    picture.setScaleX(isOwn ? 1 : -1);
    picture.setPosition(isOwn ? left : bubble.width, 0);
    // The wider margin lies on the tail's side: right of the player's own words, left of the
    // partner's.
    text->setPosition(left + (isOwn ? kBesideText : kBesideTail), bubble.height - kTopOfText);
  }

private:
  static constexpr float kTextWidth = 400;
  static constexpr float kBesideText = 20;
  static constexpr float kBesideTail = 35;
  static constexpr float kRoomAroundLines = 32;
  static constexpr float kTopOfText = 15;
  static constexpr Size kSmallest{100, 72};
};

}  // namespace

void SecretChatPanel::initUI() {
  BaseChatPanel::initUI();
  m_records->add(m_bubbles);
}

void SecretChatPanel::onOpen() {
  the<ChatControl>().notifySecretChat(false);
  const auto fill = [this](PlayerChatItem& row, const ChatObj::Partner& partner) {
    row.stampFrom(widget<ui::Layout>("player_list_item_layout"));
    row.updateUI(partner);
    // The number is copied into the handler, as the partner is only a reference and the tap comes
    // later.
    whenTapped(row, [this, uin = partner.uin] {
      choose(uin);
      goOnWriting();
    });
  };
  const auto& partners = heard().getPlayers();
  fillList<PlayerChatItem>(*m_partners, partners, fill);
  choose(partners.empty() ? 0 : partners.front().uin);
}

bool SecretChatPanel::pushChatRecord(uint32_t partner) {
  if (partner != m_partner) return false;
  updateChatRecords();
  return true;
}

// What was being written was meant for the one before.
void SecretChatPanel::choose(uint32_t partner) {
  // Stores the new partner and compares the old one in one step; tapping the chosen partner again
  // keeps the draft.
  if (std::exchange(m_partner, partner) != partner) dropDraft();
  the<ChatControl>().talkTo(partner);
  for (const Ref<ui::Widget>& row : m_partners->items())
    dynamic_cast<PlayerChatItem&>(*row).markIf(partner);
  updateChatRecords();
  takeBackWords();
}

void SecretChatPanel::updateChatRecords() {
  // The talk is rebuilt from nothing each time, so calling this twice adds no bubble twice.
  m_bubbles->removeAll();
  float height = 0;
  for (const vmsg::CSChatInfo& line : heard().getSecretMsgs(m_partner)) {
    if (!line.has_msgcontent()) continue;
    const Ref<MsgBubbleLayout> bubble = make<MsgBubbleLayout>();
    bubble->stampFrom(widget<ui::Layout>("msg_bubble_layout"));
    bubble->setChatInfo(line);
    // The gap goes between bubbles, not above the first. Heights of 72 and 92 place them at -72
    // and -172, as 72 + 92 + 8 = 172.
    height += bubble->size().height + (height > 0 ? kBubbleGap : 0);
    bubble->setPosition(0, -height);
    m_bubbles->add(bubble);
  }
  showEndOf(*m_bubbles, height);
}

bool SecretChatPanel::send(const std::string& text) {
  if (m_partner == 0) return false;
  the<ChatControl>().sendSecretChatRqst(m_partner, text);
  return true;
}
