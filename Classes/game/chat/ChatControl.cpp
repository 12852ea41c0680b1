/*
 * Stands between the server, the kept lines and the two panels. Incoming lines go into ChatObj
 * first, and then an open panel is brought up to date; outgoing ones are noted in SentLines before
 * the proxy sends them, so that a later refusal finds its words. Private lines that are not shown
 * put their partner into m_unread, which drives the sign in the city.
 */
#include "Classes/game/chat/ChatControl.h"

#include <utility>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/net/Backlog.h"
#include "Classes/basic/tool/GlobalTime.h"
#include "Classes/game/chat/ChatPanel.h"
#include "Classes/game/chat/SecretChatPanel.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/login/UserObj.h"

ChatPanel& ChatControl::getChatPanel() { return m_panel.get(); }
SecretChatPanel& ChatControl::getSecretChatPanel() { return m_secretPanel.get(); }

void ChatControl::finalize() {
  m_panel.release();
  m_secretPanel.release();
}

void ChatControl::sendChatRqst(uint32_t channel, const std::string& text) {
  keepSent({channel}, text);
  m_proxy.sendChatRqst(channel, text);
}

void ChatControl::sendSecretChatRqst(uint32_t partner, const std::string& text) {
  const UserInfo& player = the<UserObj>().info;
  vmsg::CSChatInfo line;
  line.set_sendtime(static_cast<uint32_t>(GlobalTime::m_iNowTime));
  // ChatObj tells the player's own lines from the partner's by this number.
  line.set_senderuin(player.uin);
  line.set_sendernick(player.nick);
  line.set_viplv(player.VIPLv);
  line.set_msgcontent(text);
  pushSecretMsg(partner, line);
  keepSent({vmsg::CHAT_CHANNEL_PRIVATE, partner}, text);
  m_proxy.sendSecretChatRqst(partner, text);
}

// Not every server acknowledges what it has delivered. What it owes no answer for has been heard.
void ChatControl::keepSent(const SentLines::Readers& readers, const std::string& text) {
  // This has to run before the proxy sends the new line: a chat request that is owed now belongs
  // to an earlier one. If none is owed, the earlier lines are settled, and a refusal cannot be
  // charged to them.
  bool isOwed = false;
  the<Backlog>().forEachOwed([&](const vmsg::VCli2LogicSvrMsg& request) {
    isOwed |= request.msg_head().msgid() == vmsg::CMD_CHAT_SEND;
  });
  if (!isOwed) m_sent.allDelivered();
  m_sent.sent(readers, text);
}

void ChatControl::onRefused() {
  const SentLines::Line* const line = m_sent.refused();
  if (!line) return;
  // The kept lines are corrected first, so that the private panel draws without the refused one.
  // Then both panels may take words back, each asking with its own readers.
  m_lines.dropOwnMsg(line->readers.partner, line->text);
  m_panel.ifOpen(&ChatPanel::takeBackWords);
  m_secretPanel.ifOpen(&SecretChatPanel::updateChatRecords);
  m_secretPanel.ifOpen(&SecretChatPanel::takeBackWords);
}

void ChatControl::followGuild() {
  const uint64_t guildID = the<UserObj>().info.guildID;
  // The exchange stores the new guild and yields the old one, so a call without a change ends
  // here. The first call for a guild member counts as a change, from 0.
  if (std::exchange(m_guildID, guildID) == guildID) return;
  m_lines.forgetGuild();
  m_panel.ifOpen(&ChatPanel::updateUI);
}

void ChatControl::chatWith(uint32_t partner, const std::string& name, uint32_t level,
                           uint32_t showID) {
  vmsg::CSChatInfo card;
  card.set_senderuin(partner);
  card.set_sendernick(name);
  card.set_viplv(level);
  card.set_showid(showID);
  // The card passes for a line of the partner himself, so ChatObj moves him to the front and takes
  // his name and showID from it. Going straight to m_lines, it marks nothing as unread.
  m_lines.pushSecretMsg(partner, card);
  getSecretChatPanel().open();
}

void ChatControl::talkTo(uint32_t partner) {
  m_lines.talkTo(partner);
  m_unread.erase(partner);
  // Other partners may still wait, so the sign goes out with the last of them.
  if (m_unread.empty()) notifySecretChat(false);
}

void ChatControl::notifySecretChat(bool isWaiting) {
  if (!isWaiting) m_unread.clear();
  // The city hears of changes only: ten unseen lines in a row update its entry once.
  if (std::exchange(m_isSecretWaiting, isWaiting) != isWaiting) the<CityControl>().updateEntry();
}

void ChatControl::onRecvMsg(const vmsg::CSChatMsgNotify& news) {
  const uint32_t channel = news.channeltype();
  for (const vmsg::CSChatInfo& line : news.chatinfos()) {
    if (channel == vmsg::CHAT_CHANNEL_WORLD) m_lines.pushWorldMsg(line);
    if (channel == vmsg::CHAT_CHANNEL_GUILD) m_lines.pushGuildMsg(line);
    if (channel == vmsg::CHAT_CHANNEL_PRIVATE)
      pushSecretMsg(static_cast<uint32_t>(line.senderuin()), line);
  }
  // Private lines have reached their panel one by one; the other channels are drawn once, after
  // the whole batch.
  if (channel != vmsg::CHAT_CHANNEL_PRIVATE) m_panel.ifOpen(&ChatPanel::updateUI);
}

void ChatControl::pushSecretMsg(uint32_t partner, const vmsg::CSChatInfo& line) {
  m_lines.pushSecretMsg(partner, line);
  // What the panel does not show now, it shows when it opens next.
  const bool isShown = m_secretPanel.isOpen() && m_secretPanel.get().pushChatRecord(partner);
  if (isShown) return;
  m_unread.insert(partner);
  notifySecretChat(true);
}
