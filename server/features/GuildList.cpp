// The ways into a guild: the list, the search, applications, and founding one. The rivals have two
// guilds, and those who are in neither apply to new ones.

#include <algorithm>
#include <array>

#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/rules/Limits.h"
#include "server/Feature.h"
#include "server/Limits.h"
#include "server/Texts.h"
#include "server/ZoneState.pb.h"
#include "server/features/guild/Guilds.h"
#include "server/roles/Awards.h"
#include "server/roles/Rivals.h"

namespace server {
namespace {

constexpr uint32_t kGuildFoundedNotice = 3;
// An upper limit: fewer apply when too few rivals are free to.
constexpr int kRivalsWhoApply = 3;

// The place in the list of rivals decides the privilege, as foundRivalsGuilds hands them out in
// this order.
constexpr struct {
  const char* name;
  const char* notice;
  bool takesEverybody;             // else it never answers
  std::array<uint32_t, 5> rivals;  // the chairman, an officer and three members
} kRivalsGuilds[] = {
    {"Open Arms", "Everybody is welcome. Just come in!", true, {14, 11, 8, 5, 2}},
    {"Night Owls", "We sleep by day, and our door stays shut.", false, {29, 26, 23, 20, 17}},
};

vmsg::CSGuildRespond& answer(Call& call) { return *call.reply().mutable_guildrespond(); }

// Ids come from a counter and not from the list, so the id of a dismissed guild isn't given out
// again. The first is 1, which leaves 0 to mean no guild. The new guild has no members yet: the
// caller must admit a chairman before anything looks for one.
Guild& addGuild(Turn& turn, const std::string& name) {
  ZoneState& zone = turn.zone();
  zone.set_last_guild(zone.last_guild() + 1);
  Guild& guild = *zone.add_guilds();
  guild.set_id(zone.last_guild());
  guild.set_name(name);
  return guild;
}

// A full guild cannot answer, and shows nothing to withdraw.
bool waitsFor(const Guild& guild, uint32_t uin) { return hasApplied(guild, uin) && hasRoom(guild); }

// Applications to full guilds don't count towards the limit. They count again once there is room,
// so a player can have more waiting than he could have sent at once.
bool mayApply(Turn& turn, uint32_t uin) {
  const auto isWaiting = [uin](const Guild& guild) { return waitsFor(guild, uin); };
  return turn.roleOf(uin).player().guildid() == 0 &&
         std::ranges::count_if(turn.zone().guilds(), isWaiting) < rules::kMostGuildApplications;
}

// Does not look for an earlier application of the same player; the caller sees to that.
void addApplication(Guild& guild, uint32_t uin) {
  auto& applications = *guild.mutable_applications();
  // New applications go to the end, so the first is the oldest, and it makes way when the list is
  // full. The newcomer is not refused.
  if (applications.size() >= kMostWaitingRequests) applications.erase(applications.begin());
  Guild::Application& application = *applications.Add();
  application.set_uin(uin);
  application.set_time(now());
}

void listGuilds(Call& call) {
  std::vector<const Guild*> guilds;
  // Pointers are sorted, so the zone keeps its own order. The sort is stable, and guilds of equal
  // size stay in the order of their founding.
  for (const Guild& guild : call.zone().guilds()) guilds.push_back(&guild);
  std::ranges::stable_sort(guilds, std::greater(), &Guild::members_size);

  auto& list = *answer(call).mutable_queryguildlstrsp();
  for (const Guild* const guild : guilds) {
    // Stands before the limit on purpose: the player also learns of his applications to guilds too
    // small to be listed.
    if (waitsFor(*guild, call.session.uin)) list.add_guildreqlst(guild->id());
    if (list.guildlst_size() < kMostGuildsListed)
      *list.add_guildlst() = guildInfo(call, *guild).guildbrief();
  }
}

void search(Call& call) {
  const std::string& name = call.request.guildrequest().guildsearchrqst().searchname();
  const auto smallName = [](const Guild& guild) { return withoutCapitals(guild.name()); };
  // The exact name goes first, because found allows names that differ only in their capitals. Only
  // if there is none does "night owls" find "Night Owls".
  const Guild* guild = findGuild(call, name, &Guild::name);
  if (!guild) guild = findGuild(call, withoutCapitals(name), smallName);
  *answer(call).mutable_guildsearchrsp()->mutable_guildbrief() =
      guildInfo(call, known(guild, Reason::NO_SUCH_GUILD)).guildbrief();
}

void apply(Call& call) {
  const uint64_t id = call.request.guildrequest().guildjoinrqst();
  const uint32_t uin = call.session.uin;
  Guild& guild = known(findGuild(call, id, &Guild::id), Reason::NO_SUCH_GUILD);
  // The answer is the same whether he is admitted or has to wait. An admission is told by
  // tellMembership.
  answer(call).set_guildjoinrsp(id);
  // Comes before the other checks, so a repeated application is answered like the first, even if
  // the guild has filled up since.
  if (hasApplied(guild, uin)) return;
  // mayApply asks this too, but would give the wrong reason.
  require(call.role().player().guildid() == 0, Reason::HAVE_GUILD);
  require(mayApply(call, uin), Reason::TOO_MANY_APPLICATIONS);
  require(hasRoom(guild), Reason::GUILD_FULL);

  // Only a rival as chairman admits at once. Should a player have taken his place, the
  // applications wait for an answer even in a guild that takes everybody.
  if (!guild.takes_everybody() || !isRival(chairmanOf(guild).uin()))
    return addApplication(guild, uin);
  admit(call, guild, uin);
  tellMembership(call, uin, id, vmsg::GUILD_STAT_JOINED);
}

// Nobody tells the player of a refusal, so he may well withdraw what is gone.
void withdraw(Call& call) {
  const uint64_t id = call.request.guildrequest().deletemyguildreqrqst();
  endApplication(known(findGuild(call, id, &Guild::id), Reason::NO_SUCH_GUILD), call.session.uin);
  answer(call).set_deletemyguildreqrsp(id);
}

void found(Call& call) {
  const std::string& name = call.request.guildrequest().guildcreaterqst().guildname();
  Role& role = call.role();
  require(role.player().guildid() == 0, Reason::HAVE_GUILD);
  require(isFitName(name), Reason::NAME_UNFIT);
  require(!findGuild(call, name, &Guild::name), Reason::GUILD_NAME);
  // Paid after all the checks, so a name that is unfit or taken costs nothing.
  take(role, coins(the<CGlobalCfg>().row().createguildcostcoin()));

  Guild& guild = addGuild(call, name);
  admit(call, guild, call.session.uin, vmsg::GUILD_CHAIRMAN);
  for (uint32_t rival = 0; rival < kRivals; ++rival) {
    // mayApply passes over the rivals who have a guild. The others come in order of their number
    // until enough have applied.
    if (guild.applications_size() < kRivalsWhoApply && mayApply(call, rivalUin(rival)))
      addApplication(guild, rivalUin(rival));
  }
  *answer(call).mutable_guildcreatersp() = guildInfo(call, guild);
  call.announce(kGuildFoundedNotice, {role.player().nick(), name});
}

void foundRivalsGuilds(Turn& turn) {
  // The counter never goes back to 0, so the rivals' guilds are founded once for a zone and don't
  // return after they were dismissed.
  if (turn.zone().last_guild() != 0) return;
  for (const auto& row : kRivalsGuilds) {
    Guild& guild = addGuild(turn, row.name);
    guild.set_notice(row.notice);
    guild.set_takes_everybody(row.takesEverybody);
    uint32_t privilege = vmsg::GUILD_CHAIRMAN;
    // Privileges are numbers that grow as the rank falls. Counting up gives chairman, officer and
    // member, and the min keeps everybody after that a member.
    for (const uint32_t rival : row.rivals)
      admit(turn, guild, rivalUin(rival), std::min<uint32_t>(privilege++, vmsg::GUILD_MEMBER));
  }
}

constexpr Command kCommands[] = {
    {vmsg::CMD_GUILD_QUERY_LIST, listGuilds},
    {vmsg::CMD_GUILD_SEARCH, search},
    {vmsg::CMD_GUILD_JOIN, apply},
    {vmsg::CMD_GUILD_DELETE_OWN_REQUEST, withdraw},
    {vmsg::CMD_GUILD_CREATE, found},
};

}  // namespace

Feature guildListFeature() { return {.commands = kCommands, .start = foundRivalsGuilds}; }

}  // namespace server
