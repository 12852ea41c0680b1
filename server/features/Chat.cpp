// The chat. Lines go to those who are online, and are kept nowhere.

#include "Classes/rules/Limits.h"
#include "server/Feature.h"
#include "server/Pace.h"
#include "server/Texts.h"
#include "server/features/guild/Guilds.h"
#include "server/roles/Progress.h"
#include "server/roles/Rivals.h"

namespace server {
namespace {

// Each line goes to many, whose clients read it before anything else that waits for them.
struct ChatPace : Pace {
  ChatPace() : Pace({.inARow = 10, .perSecond = 1}) {}
};

constexpr char kRivalsAnswer[] = "No time to chat, the monsters are waiting! [#1]";

// The sender is named by his record: no client has a say in it.
void write(Message& message, uint32_t channel, const Role& sender, const std::string& text) {
  auto& news = *message.mutable_chatrespond()->mutable_chatmsgnotify();
  news.set_channeltype(channel);
  vmsg::CSChatInfo& line = *news.add_chatinfos();
  line.set_senderuin(sender.player().uin());
  line.set_sendernick(sender.player().nick());
  line.set_viplv(sender.player().viplv());
  line.set_showid(sender.player().showid());
  line.set_sendtime(static_cast<uint32_t>(now()));
  line.set_msgcontent(text);
}

void tellGuild(Call& call, const std::string& text) {
  write(call.noticeTo(membersOf(ownGuild(call)), vmsg::CMD_CHAT_SEND), vmsg::CHAT_CHANNEL_GUILD,
        call.role(), text);
  count(call.role(), vmsg::DAILY_TARGET_GUILD_CHAT);
}

// The sender's client shows his line by itself.
void whisper(Call& call, uint64_t uin, const std::string& text) {
  require(uin != call.session.uin);
  const Role& partner = call.roleOf(uin);
  if (isRival(uin))
    return write(call.notice(vmsg::CMD_CHAT_SEND), vmsg::CHAT_CHANNEL_PRIVATE, partner,
                 kRivalsAnswer);
  require(call.sessionOf(uin) != nullptr, Reason::OFFLINE);
  write(call.noticeTo(uin, vmsg::CMD_CHAT_SEND), vmsg::CHAT_CHANNEL_PRIVATE, call.role(), text);
}

void say(Call& call) {
  require(admitNews<ChatPace>(call), Reason::TOO_FAST);
  const vmsg::CSChatSendMsgRqst& line = call.request.chatrequest().sendmsgrqst();
  const std::string text = madeFit(line.msgcontent(), rules::kLongestChatLine);
  require(!text.empty());
  call.reply();  // whoever hears nothing of it asks himself whether it came
  if (line.channeltype() == vmsg::CHAT_CHANNEL_GUILD) return tellGuild(call, text);
  if (line.channeltype() == vmsg::CHAT_CHANNEL_PRIVATE)
    return whisper(call, line.receiveuin(), text);
  require(line.channeltype() == vmsg::CHAT_CHANNEL_WORLD);
  write(call.noticeToAll(vmsg::CMD_CHAT_SEND), vmsg::CHAT_CHANNEL_WORLD, call.role(), text);
}

constexpr Command kCommands[] = {{vmsg::CMD_CHAT_SEND, say}};

}  // namespace

Feature chatFeature() { return {.commands = kCommands}; }

}  // namespace server
