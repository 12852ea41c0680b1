/*
 * Writes the player's lines into chat requests and hands what comes back to ChatControl: a chat
 * notice to onRecvMsg(), the reply to a sent line to onDelivered(), an error to onRefused().
 * Public and private lines share one command and differ only in channel and receiver.
 */
#include "Classes/game/chat/ChatProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/chat/ChatControl.h"

namespace {

// Returns the line it has filled, so that a private one can still be given its receiver.
vmsg::CSChatSendMsgRqst& addLine(Request& rqst, uint32_t channel, const std::string& text) {
  vmsg::CSChatSendMsgRqst& line = *rqst->mutable_chatrequest()->mutable_sendmsgrqst();
  line.set_channeltype(channel);
  line.set_msgcontent(text);
  return line;
}

}  // namespace

ChatProxy::ChatProxy() {
  listen({REPLY(vmsg::CMD_CHAT_SEND, chatrespond, chatmsgnotify, the<ChatControl>().onRecvMsg),
          REPLY_HEADER(vmsg::CMD_CHAT_SEND, the<ChatControl>().onDelivered)});
}

void ChatProxy::fault(const vmsg::CSCommonErrMsg&) { the<ChatControl>().onRefused(); }

void ChatProxy::sendChatRqst(uint32_t channel, const std::string& text) {
  Request rqst = request(vmsg::CMD_CHAT_SEND);
  addLine(rqst, channel, text);
}

void ChatProxy::sendSecretChatRqst(uint32_t partner, const std::string& text) {
  Request rqst = request(vmsg::CMD_CHAT_SEND);
  addLine(rqst, vmsg::CHAT_CHANNEL_PRIVATE, text).set_receiveuin(partner);
}
