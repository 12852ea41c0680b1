/*
 * The send methods answer nothing: a reply comes later, to the handlers that the constructor
 * registers, mostly in GuildControl. Requests that consist of the command alone are written out
 * here, while those with contents are filled in by the source file. The groups follow the player's
 * standing in a guild, but no method checks it.
 */
#pragma once
// Asks the server about guilds: finding and joining one, and running one's own.

#include "Classes/basic/net/QBaseProxy.h"

class GuildProxy : public QBaseProxy {
public:
  // Registers the handlers for all the guild replies, so one has to exist before an answer can be
  // handled.
  GuildProxy();

  // --- Without a guild
  void sendQueryGuildListRqst() { request(vmsg::CMD_GUILD_QUERY_LIST); }
  void sendGuildSearchRqst(const std::string& name);
  void sendGuildCreateRqst(const std::string& name);
  void sendGuildJoinRqst(uint64_t guildID);
  void sendGuildQueryMyJoinRqst() { request(vmsg::CMD_GUILD_QUERY_OWN_REQUESTS); }
  void sendGuildDelMyJoinRqst(uint64_t guildID);
  void sendQueryOtherGuildRqst(uint64_t guildID);

  // --- Members
  void sendGuildQueryRqst() { request(vmsg::CMD_GUILD_QUERY); }
  void sendGuildImpeachRqst() { request(vmsg::CMD_GUILD_IMPEACH); }
  void sendGuildLeaveRqst() { request(vmsg::CMD_GUILD_LEAVE); }

  // --- Officers and the chairman
  void sendGuildQueryJoinListRqst() { request(vmsg::CMD_GUILD_QUERY_REQUESTS); }
  // Gives the same answer to everyone listed.
  void sendGuildJoinReplyRqst(const std::vector<uint32_t>& uins, bool agrees);
  void sendGuildChgPriviRqst(uint32_t uin, uint32_t privilege);
  void sendGuildAssignChairmanRqst(uint32_t uin);
  void sendGuildKickRqst(uint32_t uin);
  void sendGuildChgNoticeRqst(const std::string& notice);
  void sendGuildDismissRqst() { request(vmsg::CMD_GUILD_DISMISS); }

  void fault(const vmsg::CSCommonErrMsg& error) override;
};
