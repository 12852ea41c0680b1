// The friends: who they are, and taking one along into a stage.
#include <algorithm>

#include "server/Feature.h"
#include "server/roles/Awards.h"
#include "server/roles/Profile.h"

namespace server {
namespace {

// For each level of the friend, and each time that he has come along today.
constexpr uint32_t kCompanionCoins = 100;

vmsg::CSOneFriend entryOf(Call& call, uint32_t uin, const Role& other) {
  const auto fights =
      static_cast<uint32_t>(std::ranges::count(call.role().daily().companions(), uin));
  const vmsg::CSPlayerDetailInfo hero = detailInfo(other);
  vmsg::CSOneFriend entry;
  entry.set_uin(uin);
  entry.set_name(other.player().nick());
  entry.set_level(other.player().level());
  entry.set_fightpower(static_cast<uint32_t>(hero.fightpower()));
  entry.set_showid(hero.showid());
  entry.set_isonline(call.sessionOf(uin) != nullptr);
  entry.set_fightcnt(fights);
  entry.set_invitecostcoin(kCompanionCoins * entry.level() * fights);
  return entry;
}

void queryFriends(Call& call) {
  auto& reply = *call.reply().mutable_friendrespond()->mutable_friendqueryrsp();
  reply.set_recvmanualcnt(0);
  for (const uint32_t uin : call.role().friends()) {
    if (const Role* const other = call.findRole(uin))
      *reply.add_friendlst() = entryOf(call, uin, *other);
  }
}

void inviteToFight(Call& call) {
  const uint64_t named = call.request.friendrequest().invitefightrqst().frienduin();
  Role& role = call.role();
  require(std::ranges::count(role.friends(), named) > 0, Reason::NO_SUCH_PLAYER);
  const auto uin = static_cast<uint32_t>(named);
  const Role& companion = call.roleOf(uin);
  take(role, coins(entryOf(call, uin, companion).invitecostcoin()));
  role.mutable_daily()->add_companions(uin);
  *call.reply().mutable_friendrespond()->mutable_invitefriendrsp()->mutable_friendfightinfo() =
      detailInfo(companion);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_FRIEND_QUERY, queryFriends},
    {vmsg::CMD_FRIEND_INVITE_FIGHT, inviteToFight},
};

}  // namespace

Feature friendsFeature() { return {.commands = kCommands}; }

}  // namespace server
