/*
 * Shows one of two channels as a single rich text, built anew from ChatObj at each update.
 * Choosing a tab leads to showChannel, which draws the channel, takes back refused words meant for
 * it and offers the keyboard.
 */
#include "Classes/game/chat/ChatPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/chat/ChatControl.h"
#include "Classes/game/chat/ChatMarkup.h"

using namespace eng;

void ChatPanel::initUI() {
  BaseChatPanel::initUI();
  m_text->setAnchor({0, 0});
  m_text->setAdaptToContent(false);
  m_text->setSize(m_records->size());
  m_text->addElmtTouchEventListener([](ui::Widget& run, ui::TouchPhase phase) {
    const auto* const nick = dynamic_cast<ui::Label*>(&run);
    if (nick && phase == ui::TouchPhase::Ended) log("click %s", nick->text().c_str());
  });
  m_records->add(m_text);
}

void ChatPanel::showChannel() {
  updateUI();
  takeBackWords();
  goOnWriting();
}

// A negative choice means that no tab is chosen yet and becomes 0, the world; otherwise the
// earlier tab is chosen again.
void ChatPanel::onOpen() { m_channels.choose(std::max(m_channels.chosen(), 0)); }

uint32_t ChatPanel::channel() const {
  return m_channels.chosen() == 0 ? vmsg::CHAT_CHANNEL_WORLD : vmsg::CHAT_CHANNEL_GUILD;
}

void ChatPanel::updateUI() {
  const ChatObj& heard = the<ChatControl>().getChatObj();
  const bool isWorld = channel() == vmsg::CHAT_CHANNEL_WORLD;
  std::string markup;
  for (const vmsg::CSChatInfo& line : isWorld ? heard.getWorldMsgs() : heard.getGuildMsgs())
    markup += chat::channelMarkup(line.sendernick(), line.msgcontent());
  m_text->setText(markup);
  widget<ui::Label>("empty_txt").setVisible(markup.empty());
  // The height is measured after the new text is set, since the scrolling depends on it.
  showEndOf(*m_text, m_text->contentSize().height);
}

bool ChatPanel::send(const std::string& text) {
  the<ChatControl>().sendChatRqst(channel(), text);
  // Accepted at once, so the field is cleared; the words come back through takeBackWords if the
  // server refuses them.
  return true;
}
