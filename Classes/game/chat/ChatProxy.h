#pragma once
// Sends the player's lines, and hears those of the others.

#include "Classes/basic/net/QBaseProxy.h"

class ChatProxy : public QBaseProxy {
public:
  ChatProxy();

  // To the world or the guild. The line comes back like everybody else's.
  void sendChatRqst(uint32_t channel, const std::string& text);
  // This one does not come back.
  void sendSecretChatRqst(uint32_t partner, const std::string& text);

  void fault(const vmsg::CSCommonErrMsg& error) override;
};
