#pragma once
// The chat on its three channels: world, guild and private. Keeps the lines, whether a panel is
// open or not, and lets the city show a button while a private one has not been seen.

#include <set>

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/chat/ChatObj.h"
#include "Classes/game/chat/ChatProxy.h"
#include "Classes/game/chat/SentLines.h"

class ChatPanel;
class SecretChatPanel;

class ChatControl {
public:
  ChatPanel& getChatPanel();
  SecretChatPanel& getSecretChatPanel();
  // Lets go of the panels; the lines stay.
  void finalize();

  const ChatObj& getChatObj() const { return m_lines; }

  void sendChatRqst(uint32_t channel, const std::string& text);
  // Keeps the line too, unless it is refused.
  void sendSecretChatRqst(uint32_t partner, const std::string& text);
  // The words of a refused line, for an empty field; empty when there are none.
  std::string takeBack(const SentLines::Readers& readers) { return m_sent.takeBack(readers); }
  // The player reads what this partner has said, and may answer.
  void talkTo(uint32_t partner);
  // Opens the private panel on that player.
  void chatWith(uint32_t partner, const std::string& name, uint32_t level, uint32_t showID);

  // Whether a private line waits.
  bool isNotifySecretChat() const { return m_isSecretWaiting; }
  void notifySecretChat(bool isWaiting);

  void onRecvMsg(const vmsg::CSChatMsgNotify& news);
  // What has become of the player's oldest line that is under way.
  void onDelivered() { m_sent.delivered(); }
  void onRefused();
  // The player may be in another guild now, or in none: the guild's lines go with the membership.
  void followGuild();

private:
  void keepSent(const SentLines::Readers& readers, const std::string& text);
  void pushSecretMsg(uint32_t partner, const vmsg::CSChatInfo& line);

  ChatProxy m_proxy;
  ChatObj m_lines;
  SentLines m_sent;
  OnDemand<ChatPanel> m_panel;
  OnDemand<SecretChatPanel> m_secretPanel;
  uint64_t m_guildID = 0;  // whose lines are kept
  bool m_isSecretWaiting = false;
  std::set<uint32_t> m_unread;  // the partners whose lines wait
};
