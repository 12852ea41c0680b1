#pragma once
// The chat on its three channels: world, guild and private. Keeps the lines, whether a panel is
// open or not, and lets the city show a button while a private one has not been seen.

#include <set>

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/chat/ChatObj.h"
#include "Classes/game/chat/ChatProxy.h"

class ChatPanel;
class SecretChatPanel;

class ChatControl {
public:
  ChatPanel& getChatPanel();
  SecretChatPanel& getSecretChatPanel();
  // Lets go of the panels; the lines stay.
  void finalize();

  const ChatObj& getChatObj() const { return m_lines; }

  void sendChatRqst(uint32_t channel, const std::string& text) {
    m_proxy.sendChatRqst(channel, text);
  }
  // Keeps the line too.
  void sendSecretChatRqst(uint32_t partner, const std::string& text);
  // The player reads what this partner has said, and may answer.
  void talkTo(uint32_t partner);
  // Opens the private panel on that player.
  void chatWith(uint32_t partner, const std::string& name, uint32_t level, uint32_t showID);

  // Whether a private line waits.
  bool isNotifySecretChat() const { return m_isSecretWaiting; }
  void notifySecretChat(bool isWaiting);

  void onRecvMsg(const vmsg::CSChatMsgNotify& news);

private:
  void pushSecretMsg(uint32_t partner, const vmsg::CSChatInfo& line);

  ChatProxy m_proxy;
  ChatObj m_lines;
  OnDemand<ChatPanel> m_panel;
  OnDemand<SecretChatPanel> m_secretPanel;
  bool m_isSecretWaiting = false;
  std::set<uint32_t> m_unread;  // the partners whose lines wait
};
