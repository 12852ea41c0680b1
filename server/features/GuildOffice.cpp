// Inside a guild: what its members see, and what each privilege lets them do.

#include <algorithm>

#include "Classes/rules/Limits.h"
#include "server/Feature.h"
#include "server/Texts.h"
#include "server/World.h"
#include "server/ZoneState.pb.h"
#include "server/features/guild/Guilds.h"

namespace server {
namespace {

// After which any member may take the chairman's place.
constexpr int64_t kLongestAbsence = 7 * kSecondsOfDay;

vmsg::CSGuildRespond& answer(Call& call) { return *call.reply().mutable_guildrespond(); }

// The reference leads into the guild itself, so a change to it is a change of the member. It must
// not be used after he was released.
Guild::Member& askerIn(Call& call, Guild& guild) {
  return known(findMember(guild, call.session.uin));
}

// A member of lower rank than who asks.
Guild::Member& subordinate(Call& call, Guild& guild, uint64_t uin) {
  // The two failures differ: who is not in this guild is not found, and who is not of lower rank
  // may not be touched.
  Guild::Member& member = known(findMember(guild, uin), Reason::NO_SUCH_PLAYER);
  // A greater number is a lower rank. Equals are refused, and so is the asker himself, so nobody
  // can kick or demote the chairman.
  require(member.privilege() > askerIn(call, guild).privilege(), Reason::MAY_NOT);
  return member;
}

// Whoever is no member sees who they are, but not when they were last there.
void queryOtherGuild(Call& call, uint64_t id) {
  const Guild& guild = known(findGuild(call, id, &Guild::id), Reason::NO_SUCH_GUILD);
  // Built in full as for a member, but only the brief parts are copied from it. Whatever is added
  // to the full entry of a member stays hidden here.
  const vmsg::CSGuildInfoRsp info = guildInfo(call, guild);
  vmsg::CSOtherGuildRsp& other = *answer(call).mutable_otherguildrsp();
  *other.mutable_guildbrief() = info.guildbrief();
  for (const vmsg::CSGuildMember& member : info.guildmemberlst())
    *other.add_guildmemberlst() = member.brief();
}

void queryGuild(Call& call) {
  const vmsg::CSGuildRequest& asked = call.request.guildrequest();
  // One command serves both questions: with an id it asks for that guild, without one for the
  // player's own.
  if (asked.has_queryotherguildrqst()) return queryOtherGuild(call, asked.queryotherguildrqst());
  *answer(call).mutable_guildinforsp() = guildInfo(call, ownGuild(call));
}

void queryApplications(Call& call) {
  auto& list = *answer(call).mutable_allguildreqrsp();
  for (const Guild::Application& application : ownGuild(call, vmsg::GUILD_OFFICER).applications()) {
    const Role* const role = call.findRole(application.uin());
    // An application whose role cannot be found is left out of the list but stays in the guild.
    if (!role) continue;
    vmsg::CSGuildReq& entry = *list.add_guildreqlst();
    entry.set_uin(application.uin());
    entry.set_reqtime(static_cast<int32_t>(application.time()));
    entry.set_name(role->player().nick());
    entry.set_level(role->player().level());
  }
}

void answerApplications(Call& call) {
  const vmsg::CSGuildJoinReplyRqst& verdict = call.request.guildrequest().guildjoinreplyrqst();
  Guild& guild = ownGuild(call, vmsg::GUILD_OFFICER);
  const bool accepts = verdict.reply() == vmsg::GUILD_JOIN_ACCEPT;
  // Any other verdict is turned away before the first application is touched.
  require(accepts || verdict.reply() == vmsg::GUILD_JOIN_REFUSE);

  auto& reply = *answer(call).mutable_guildreplyjoinrsp();
  reply.set_reply(verdict.reply());
  const auto answerOne = [&](uint64_t named) {
    // To accept, the application must still be there, as the player may have withdrawn it. To
    // refuse one that is gone is no error.
    require(hasApplied(guild, named) || !accepts, Reason::NO_APPLICATION);
    const auto uin = static_cast<uint32_t>(named);
    if (accepts) {
      admit(call, guild, uin);
      // Only an admission is told. Who is refused hears nothing.
      tellMembership(call, uin, guild.id(), vmsg::GUILD_STAT_JOINED);
    }
    endApplication(guild, uin);
    // Added last, so the reply names only those for whom every step went through.
    reply.add_joinuinlst(uin);
  };
  doForEach(call, verdict.joinuinlst(), answerOne);
}

void changePrivilege(Call& call) {
  const vmsg::CSGuildChgPriviRqst& change = call.request.guildrequest().guildchgprivirqst();
  Guild::Member& member = subordinate(call, ownGuild(call), change.chguin());
  // The chairman's place cannot be given away here. It changes hands only in impeach.
  require(change.newprivi() == vmsg::GUILD_OFFICER || change.newprivi() == vmsg::GUILD_MEMBER);
  member.set_privilege(change.newprivi());

  auto& reply = *answer(call).mutable_guildchgprivirsp();
  // Both values are read back from the member, so the client gets what is stored.
  reply.set_chguin(member.uin());
  reply.set_newprivi(member.privilege());
}

void kick(Call& call) {
  Guild& guild = ownGuild(call);
  // The number is copied out, because release takes the member from the guild and a reference to
  // him would no longer hold.
  const uint32_t uin = subordinate(call, guild, call.request.guildrequest().guildkickrqst()).uin();
  release(call, guild, uin);
  // The 0 stands for no guild.
  tellMembership(call, uin, 0, vmsg::GUILD_STAT_KICKED);
  answer(call).set_guildkickrsp(uin);
}

// It comes whenever the chairman closes the panel, so a long text is cut and not refused.
void changeNotice(Call& call) {
  const std::string& text = call.request.guildrequest().chgguildnoticerqst().notice();
  // Fails for whoever is not chairman, before the notice is touched.
  ownGuild(call, vmsg::GUILD_CHAIRMAN).set_notice(madeFit(text, rules::kLongestGuildNotice));
  // The answer has no content; that it comes is enough.
  call.reply();
}

void leaveGuild(Call& call) {
  Guild& guild = ownGuild(call);
  // Otherwise the guild would be left without a chairman, whom impeach and apply look up. He can
  // dismiss the guild instead.
  require(askerIn(call, guild).privilege() != vmsg::GUILD_CHAIRMAN, Reason::MAY_NOT);
  release(call, guild, call.session.uin);
  call.reply();
}

void dismiss(Call& call) {
  Guild& guild = ownGuild(call, vmsg::GUILD_CHAIRMAN);
  // The loop goes by numbers and not by members, since release takes the members out one after
  // another.
  for (const uint32_t uin : membersOf(guild)) {
    release(call, guild, uin);
    // The chairman himself is left out, because the reply tells him.
    if (uin != call.session.uin) tellMembership(call, uin, 0, vmsg::GUILD_STAT_DISMISSED);
  }
  auto& guilds = *call.zone().mutable_guilds();
  // Comes last, because guild refers to the very entry that is erased. Its open applications go
  // with it.
  guilds.erase(std::ranges::find(guilds, guild.id(), &Guild::id));
  call.reply();
}

void impeach(Call& call) {
  Guild& guild = ownGuild(call);
  Guild::Member& chairman = known(findMember(guild, chairmanOf(guild).uin()));
  // Exactly seven days are enough. The absence is counted in seconds, so a chairman last seen
  // 604800 seconds ago can be replaced.
  require(now() - lastSeen(call, chairman) >= kLongestAbsence, Reason::CHAIRMAN_IS_HERE);
  // First the old chairman steps down, then the asker steps up. If both were the same, the other
  // order would leave the guild without a chairman.
  chairman.set_privilege(vmsg::GUILD_MEMBER);
  askerIn(call, guild).set_privilege(vmsg::GUILD_CHAIRMAN);
  answer(call).set_impeachrsp(0);
}

void noteLeaving(Turn& turn, Session& session) {
  // A session can end before it has a role, and then there is nothing to note. The time is also
  // set when a role begins to play, so this one marks the end of the visit.
  if (Role* const role = turn.findRole(session.uin)) role->set_last_seen(now());
}

constexpr Command kCommands[] = {
    {vmsg::CMD_GUILD_QUERY, queryGuild},
    {vmsg::CMD_GUILD_QUERY_REQUESTS, queryApplications},
    {vmsg::CMD_GUILD_REPLY_JOIN, answerApplications},
    {vmsg::CMD_GUILD_CHANGE_PRIVILEGE, changePrivilege},
    {vmsg::CMD_GUILD_KICK, kick},
    {vmsg::CMD_GUILD_CHANGE_NOTICE, changeNotice},
    {vmsg::CMD_GUILD_LEAVE, leaveGuild},
    {vmsg::CMD_GUILD_DISMISS, dismiss},
    {vmsg::CMD_GUILD_IMPEACH, impeach},
};

}  // namespace

Feature guildOfficeFeature() { return {.commands = kCommands, .leave = noteLeaving}; }

}  // namespace server
