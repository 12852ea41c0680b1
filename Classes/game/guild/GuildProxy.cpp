/*
 * Sends the guild requests and leads each reply to its handler. The constructor ties commands to
 * handlers: replies that carry data go to GuildControl, while those that only confirm a change
 * make the proxy ask for the guild or the guild list again, so that the client does not work out
 * the new state itself. The send methods fill in the part of guildrequest that belongs to their
 * command. An error about a missing guild comes in through fault.
 */
#include "Classes/game/guild/GuildProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/guild/GuildControl.h"
#include "Classes/rules/Errors.h"

using namespace vmsg;

namespace {

// Looked up at each use rather than kept, so that building the proxy does not need GuildControl.
GuildControl& guild() { return the<GuildControl>(); }

// These answers only say that something has changed.
void askForList(const auto&) { guild().getProxy().sendQueryGuildListRqst(); }
// Takes any reply and ignores its contents, so that one handler serves joining, rank changes, a
// new chairman and removals.
void askForGuild(const auto&) { guild().getProxy().sendGuildQueryRqst(); }

void onImpeached(uint32_t result) {
  // The reply carries a result number; only 0 leads to a new query, and with any other the data
  // held stays as it is.
  if (result == 0) askForGuild(result);
}

}  // namespace

GuildProxy::GuildProxy() {
  // An entry names the command, the part of the reply that is wanted and its handler.
  // CMD_GUILD_QUERY stands here twice, since the player's own guild and another one are answered
  // under the same command but in different parts. A changed notice needs no action, hence the
  // empty handler. Leaving and dismissing end alike for the player and share onLeft.
  listen({
      REPLY_HEADER(CMD_GUILD_LEAVE, guild().onLeft),
      REPLY_HEADER(CMD_GUILD_DISMISS, guild().onLeft),
      REPLY_HEADER(CMD_GUILD_CHANGE_NOTICE, [] {}),
      REPLY(CMD_GUILD_QUERY_LIST, guildrespond, queryguildlstrsp, guild().onList),
      REPLY(CMD_GUILD_SEARCH, guildrespond, guildsearchrsp, guild().onFound),
      REPLY(CMD_GUILD_CREATE, guildrespond, guildcreatersp, guild().onCreated),
      REPLY(CMD_GUILD_QUERY, guildrespond, guildinforsp, guild().onGuild),
      REPLY(CMD_GUILD_QUERY, guildrespond, otherguildrsp, guild().onOtherGuild),
      REPLY(CMD_GUILD_JOIN, guildrespond, guildjoinrsp, askForList),
      REPLY(CMD_GUILD_REPLY_JOIN, guildrespond, guildreplyjoinrsp, askForGuild),
      REPLY(CMD_GUILD_QUERY_REQUESTS, guildrespond, allguildreqrsp, guild().onApplications),
      REPLY(CMD_GUILD_QUERY_OWN_REQUESTS, guildrespond, myguildreqrsp, guild().onAppliedTo),
      REPLY(CMD_GUILD_DELETE_OWN_REQUEST, guildrespond, deletemyguildreqrsp, askForList),
      REPLY(CMD_GUILD_CHANGE_PRIVILEGE, guildrespond, guildchgprivirsp, askForGuild),
      REPLY(CMD_GUILD_ASSIGN_CHAIRMAN, guildrespond, assignchairmanrsp, askForGuild),
      REPLY(CMD_GUILD_KICK, guildrespond, guildkickrsp, askForGuild),
      REPLY(CMD_GUILD_IMPEACH, guildrespond, impeachrsp, onImpeached),
      REPLY(CMD_GUILD_STATE_NOTIFY, guildrespond, guildstatnotifyrsp, guild().onNews),
  });
}

void GuildProxy::sendGuildSearchRqst(const std::string& name) {
  request(CMD_GUILD_SEARCH)
      ->mutable_guildrequest()
      ->mutable_guildsearchrqst()
      ->set_searchname(name);
}

void GuildProxy::sendGuildCreateRqst(const std::string& name) {
  request(CMD_GUILD_CREATE)->mutable_guildrequest()->mutable_guildcreaterqst()->set_guildname(name);
}

void GuildProxy::sendGuildJoinRqst(uint64_t guildID) {
  request(CMD_GUILD_JOIN)->mutable_guildrequest()->set_guildjoinrqst(guildID);
}

void GuildProxy::sendGuildDelMyJoinRqst(uint64_t guildID) {
  request(CMD_GUILD_DELETE_OWN_REQUEST)->mutable_guildrequest()->set_deletemyguildreqrqst(guildID);
}

void GuildProxy::sendQueryOtherGuildRqst(uint64_t guildID) {
  // The same command as sendGuildQueryRqst; the guild number filled in here is what tells the two
  // requests apart.
  request(CMD_GUILD_QUERY)->mutable_guildrequest()->set_queryotherguildrqst(guildID);
}

void GuildProxy::sendGuildJoinReplyRqst(const std::vector<uint32_t>& uins, bool agrees) {
  // The request is kept in a variable because two fields are to be filled in the same message.
  Request rqst = request(CMD_GUILD_REPLY_JOIN);
  auto& answer = *rqst->mutable_guildrequest()->mutable_guildjoinreplyrqst();
  // One answer covers everybody in the list: accepting some applicants and refusing others takes
  // two calls.
  answer.mutable_joinuinlst()->Add(uins.begin(), uins.end());
  answer.set_reply(agrees ? GUILD_JOIN_ACCEPT : GUILD_JOIN_REFUSE);
}

void GuildProxy::sendGuildChgPriviRqst(uint32_t uin, uint32_t privilege) {
  Request rqst = request(CMD_GUILD_CHANGE_PRIVILEGE);
  auto& change = *rqst->mutable_guildrequest()->mutable_guildchgprivirqst();
  change.set_chguin(uin);
  // The new rank is sent outright, not as a step up or down, so the caller has to work it out
  // first.
  change.set_newprivi(privilege);
}

void GuildProxy::sendGuildAssignChairmanRqst(uint32_t uin) {
  request(CMD_GUILD_ASSIGN_CHAIRMAN)->mutable_guildrequest()->set_assignchairmanrqst(uin);
}

void GuildProxy::sendGuildKickRqst(uint32_t uin) {
  request(CMD_GUILD_KICK)->mutable_guildrequest()->set_guildkickrqst(uin);
}

void GuildProxy::sendGuildChgNoticeRqst(const std::string& notice) {
  Request rqst = request(CMD_GUILD_CHANGE_NOTICE);
  rqst->mutable_guildrequest()->mutable_chgguildnoticerqst()->set_notice(notice);
}

void GuildProxy::fault(const CSCommonErrMsg& error) {
  // Only a guild query that fails because there is no guild is dealt with; other errors end here
  // without effect. This one means that the held data is outdated, so it is treated like a
  // departure by onLeft, and then openGuild is called to go on from the new state.
  if (error.rqstcmdid() != CMD_GUILD_QUERY || error.errorcode() != rules::kErrorNoGuild) return;
  guild().onLeft();
  guild().openGuild();
}
