/*
 * Finds, changes and describes the guilds of the zone's record, each with its own lists of members
 * and applications. The guilds are searched one after another for a player's uin, so the first
 * that has him counts as his. Smaller privilege numbers rank higher: ownGuild() refuses by that
 * and guildInfo() sorts by it. In release(), lastSeen() and guildInfo() a role that findRole()
 * does not find is passed over, so that the other members are still served.
 */
#include "server/features/guild/Guilds.h"

#include <algorithm>

#include "Classes/rules/Limits.h"
#include "server/Clock.h"
#include "server/Lists.h"
#include "server/Refusal.h"
#include "server/ZoneState.pb.h"
#include "server/roles/Rivals.h"

namespace server {
namespace {

// Long enough that a player may take his place.
constexpr int64_t kRivalChairmansAbsence = 8 * kSecondsOfDay;

vmsg::CSGuildMember memberInfo(Turn& turn, const Guild::Member& member, const Role& role) {
  vmsg::CSGuildMember info;
  info.set_lastlogin(static_cast<uint32_t>(lastSeen(turn, member)));
  info.set_isonline(turn.sessionOf(member.uin()) != nullptr);
  vmsg::CSGuildMemberBrief& brief = *info.mutable_brief();
  brief.set_uin(member.uin());
  brief.set_type(member.privilege());
  brief.set_name(role.player().nick());
  brief.set_level(role.player().level());
  brief.set_showid(role.player().showid());
  return info;
}

}  // namespace

Guild& ownGuild(Call& call, uint32_t privilege) {
  for (Guild& guild : *call.zone().mutable_guilds()) {
    const Guild::Member* const member = findMember(guild, call.session.uin);
    if (!member) continue;
    require(member->privilege() <= privilege, Reason::MAY_NOT);
    return guild;
  }
  throw Refusal{Reason::NO_GUILD};
}

Guild::Member* findMember(Guild& guild, uint64_t uin) {
  auto& members = *guild.mutable_members();
  const auto found = std::ranges::find(members, uin, &Guild::Member::uin);
  return found == members.end() ? nullptr : &*found;
}

const Guild::Member& chairmanOf(const Guild& guild) {
  const auto found =
      std::ranges::find(guild.members(), uint32_t{vmsg::GUILD_CHAIRMAN}, &Guild::Member::privilege);
  // A guild without a chairman is refused, since there is no member to refer to.
  require(found != guild.members().end());
  return *found;
}

std::vector<uint32_t> membersOf(const Guild& guild) {
  std::vector<uint32_t> uins;
  for (const Guild::Member& member : guild.members()) uins.push_back(member.uin());
  return uins;
}

void admit(Turn& turn, Guild& guild, uint32_t uin, uint32_t privilege) {
  // Comes first, so that a full guild leaves role, members and applications as they were.
  require(hasRoom(guild), Reason::GUILD_FULL);
  turn.roleOf(uin).mutable_player()->set_guildid(guild.id());
  Guild::Member& member = *guild.add_members();
  member.set_uin(uin);
  member.set_privilege(privilege);
  // Every guild, this one too: a member keeps no application open anywhere.
  for (Guild& each : *turn.zone().mutable_guilds()) endApplication(each, uin);
}

bool hasRoom(const Guild& guild) { return guild.members_size() < int{rules::kGuildSize}; }

// A damaged role must not hold its guild up.
void release(Turn& turn, Guild& guild, uint32_t uin) {
  eraseIf(*guild.mutable_members(), [uin](const auto& member) { return member.uin() == uin; });
  // A guild ID of 0 means no guild.
  if (Role* const role = turn.findRole(uin)) role->mutable_player()->set_guildid(0);
}

void tellMembership(Turn& turn, uint32_t uin, uint64_t guildID, vmsg::GuildStatNotifyType reason) {
  auto& news = *turn.noticeTo(uin, vmsg::CMD_GUILD_STATE_NOTIFY)
                    .mutable_guildrespond()
                    ->mutable_guildstatnotifyrsp();
  news.set_guildid(guildID);
  news.set_reason(reason);
}

bool hasApplied(const Guild& guild, uint64_t uin) {
  return std::ranges::count(guild.applications(), uin, &Guild::Application::uin) > 0;
}

void endApplication(Guild& guild, uint64_t uin) {
  eraseIf(*guild.mutable_applications(), [uin](const auto& each) { return each.uin() == uin; });
}

int64_t lastSeen(Turn& turn, const Guild::Member& member) {
  // For rivals no session or role is looked up: their chairman counts as gone for eight days, the
  // others as here now.
  if (isRival(member.uin()))
    return now() - (member.privilege() == vmsg::GUILD_CHAIRMAN ? kRivalChairmansAbsence : 0);
  if (turn.sessionOf(member.uin())) return now();
  const Role* const role = turn.findRole(member.uin());
  // Time 0 when the role cannot be found.
  return role ? role->last_seen() : 0;
}

vmsg::CSGuildInfoRsp guildInfo(Turn& turn, const Guild& guild) {
  std::vector<Guild::Member> members(guild.members().begin(), guild.members().end());
  // Sorts a copy, so the record keeps its order; members of equal rank stay as they stand there.
  std::ranges::stable_sort(members, {}, &Guild::Member::privilege);

  vmsg::CSGuildInfoRsp info;
  vmsg::CSGuildBrief& brief = *info.mutable_guildbrief();
  // Stays empty when the chairman's role is not found.
  brief.set_chairmanname("");
  uint32_t levels = 0;
  for (const Guild::Member& member : members) {
    const Role* const role = turn.findRole(member.uin());
    if (!role) continue;
    *info.add_guildmemberlst() = memberInfo(turn, member, *role);
    levels += role->player().level();
    if (member.privilege() == vmsg::GUILD_CHAIRMAN) brief.set_chairmanname(role->player().nick());
  }
  info.set_notice(guild.notice());
  brief.set_notice(guild.notice());
  brief.set_guildid(guild.id());
  brief.set_guildname(guild.name());
  brief.set_membernum(static_cast<uint32_t>(members.size()));
  brief.set_rank(0);
  brief.set_exp(levels);
  // The guild's level is the mean of its members': levels 10, 20 and 31 make an exp of 61 and a
  // level of 20. membernum counts members without a role too, and the 1 keeps an empty guild from
  // dividing by zero.
  brief.set_level(levels / std::max(brief.membernum(), 1u));
  return info;
}

}  // namespace server
