/*
 * Builds requests as plain values: most functions here fill an Ask, a command with its request,
 * and send nothing. accepted() passes one to Player::ask(), which fails the test on a refusal; to
 * expect a refusal, a test can give the same two fields to Player::refusal(). foundGuild() both
 * builds and sends, because its caller needs the id from the reply.
 */
#pragma once
// What a player without a game says to the server about friends, chat and guilds.
//   accepted(ann, asks::befriend("Max"));

#include "Classes/rules/Limits.h"
#include "tests/player/Player.h"

// As wide as a name can be; the number makes it another one.
inline std::string widestName(int number = 0) {
  // The digits take the place of letters, so the length stays the same: with a limit of 12, number
  // 42 would give ten W and then 42. The number must not have more characters than the limit, as
  // the unsigned subtraction would wrap around.
  const std::string end = std::to_string(number);
  return std::string(rules::kLongestName - end.size(), 'W') + end;
}

namespace asks {

// The default for the request lets the functions below begin with the command alone.
struct Ask {
  uint32_t command;
  server::Request request = {};
};

// The request is copied on its way, so one Ask can be used again, also by another player.
inline server::Message accepted(server::Player& player, const Ask& ask) {
  return player.ask(ask.command, ask.request);
}

inline Ask arriveIn(uint32_t scene) {
  Ask ask{vmsg::CMD_SCENE_CHANGE};
  ask.request.mutable_sceneosdrequest()->mutable_playerchangescene_rqst()->set_newsceneid(scene);
  return ask;
}

inline Ask takeMail(uint64_t id) {
  Ask ask{vmsg::CMD_MAIL_GET_ATTACHMENTS};
  auto& mail = *ask.request.mutable_mailrequest()->mutable_getattachrqst()->add_maillst();
  mail.set_mailid(id);
  mail.set_groupid(0);
  return ask;
}

// These requests differ only in the command and in the field that carries the uin, so the caller
// passes that field's setter as a member pointer.
inline Ask ofFriend(uint32_t command, void (vmsg::CSFriendRequest::*set)(uint64_t), uint64_t uin) {
  Ask ask{command};
  (ask.request.mutable_friendrequest()->*set)(uin);
  return ask;
}
inline Ask accept(uint64_t uin) {
  return ofFriend(vmsg::CMD_FRIEND_ACCEPT, &vmsg::CSFriendRequest::set_adminaddfrienduin, uin);
}
inline Ask unfriend(uint64_t uin) {
  return ofFriend(vmsg::CMD_FRIEND_DELETE, &vmsg::CSFriendRequest::set_frienddelrqst, uin);
}
inline Ask giveStamina(uint64_t uin) {
  return ofFriend(vmsg::CMD_FRIEND_SEND_MANUAL, &vmsg::CSFriendRequest::set_sendmanualuin, uin);
}
inline Ask collect(uint64_t uin) {
  return ofFriend(vmsg::CMD_FRIEND_RECEIVE_MANUAL, &vmsg::CSFriendRequest::set_recvmanualuin, uin);
}
inline Ask befriend(const std::string& name) {
  Ask ask{vmsg::CMD_FRIEND_ADD};
  // The name goes out with a suffix: Max is sent as Max.s3.
  ask.request.mutable_friendrequest()->set_friendaddrqst(name + ".s3");
  return ask;
}

// The receiver stays 0 unless one is given, as whisper() does.
inline Ask say(uint32_t channel, const std::string& text, uint64_t to = 0) {
  Ask ask{vmsg::CMD_CHAT_SEND};
  auto& line = *ask.request.mutable_chatrequest()->mutable_sendmsgrqst();
  line.set_channeltype(channel);
  line.set_msgcontent(text);
  line.set_receiveuin(to);
  return ask;
}
inline Ask whisper(uint64_t to, const std::string& text) {
  return say(vmsg::CHAT_CHANNEL_PRIVATE, text, to);
}

inline Ask found(const std::string& name) {
  Ask ask{vmsg::CMD_GUILD_CREATE};
  ask.request.mutable_guildrequest()->mutable_guildcreaterqst()->set_guildname(name);
  return ask;
}
// Leaves an application; admit() is the answer to it, sent by a player of the guild.
inline Ask applyTo(uint64_t guild) {
  Ask ask{vmsg::CMD_GUILD_JOIN};
  ask.request.mutable_guildrequest()->set_guildjoinrqst(guild);
  return ask;
}
inline Ask admit(uint64_t uin) {
  Ask ask{vmsg::CMD_GUILD_REPLY_JOIN};
  auto& answer = *ask.request.mutable_guildrequest()->mutable_guildjoinreplyrqst();
  // The field is a list, of which one entry is used here.
  answer.add_joinuinlst(uin);
  answer.set_reply(vmsg::GUILD_JOIN_ACCEPT);
  return ask;
}
inline Ask appoint(uint64_t uin, uint32_t privilege) {
  Ask ask{vmsg::CMD_GUILD_CHANGE_PRIVILEGE};
  auto& change = *ask.request.mutable_guildrequest()->mutable_guildchgprivirqst();
  change.set_chguin(uin);
  change.set_newprivi(privilege);
  return ask;
}
inline Ask kick(uint64_t uin) {
  Ask ask{vmsg::CMD_GUILD_KICK};
  ask.request.mutable_guildrequest()->set_guildkickrqst(uin);
  return ask;
}
inline Ask postNotice(const std::string& text) {
  Ask ask{vmsg::CMD_GUILD_CHANGE_NOTICE};
  ask.request.mutable_guildrequest()->mutable_chgguildnoticerqst()->set_notice(text);
  return ask;
}

// Answers the new guild's id.
inline uint64_t foundGuild(server::Player& player, const std::string& name) {
  // Protobuf getters give defaults for absent parts, so a missing reply yields the default id and
  // no crash.
  return accepted(player, found(name)).guildrespond().guildcreatersp().guildbrief().guildid();
}

}  // namespace asks
