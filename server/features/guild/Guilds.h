#pragma once
// The guilds in the zone's record, for the features that join them, run them and talk to them.
// A member's role names his guild; admit() and release() keep the two alike.

#include <algorithm>

#include "server/Call.h"
#include "server/ZoneState.pb.h"

namespace server {

// The guild of the player who asks. Refuses with NO_GUILD, and with MAY_NOT when he ranks below the
// privilege.
Guild& ownGuild(Call& call, uint32_t privilege = vmsg::GUILD_MEMBER);
// By its id or name: findGuild(call, id, &Guild::id). Null when there is none.
template <class Key, class Field>
Guild* findGuild(Turn& turn, const Key& key, Field field) {
  auto& guilds = *turn.zone().mutable_guilds();
  const auto found = std::ranges::find(guilds, key, field);
  return found == guilds.end() ? nullptr : &*found;
}
// Null when he is none.
Guild::Member* findMember(Guild& guild, uint64_t uin);
const Guild::Member& chairmanOf(const Guild& guild);
std::vector<uint32_t> membersOf(const Guild& guild);

bool hasRoom(const Guild& guild);
// Ends all his applications. Refuses with GUILD_FULL.
void admit(Turn& turn, Guild& guild, uint32_t uin, uint32_t privilege = vmsg::GUILD_MEMBER);
void release(Turn& turn, Guild& guild, uint32_t uin);
// Tells a player that somebody else has let him in or out.
void tellMembership(Turn& turn, uint32_t uin, uint64_t guildID, vmsg::GuildStatNotifyType reason);

bool hasApplied(const Guild& guild, uint64_t uin);
void endApplication(Guild& guild, uint64_t uin);

// When the member was last in the game.
int64_t lastSeen(Turn& turn, const Guild::Member& member);

// As the client is told it.
vmsg::CSGuildInfoRsp guildInfo(Turn& turn, const Guild& guild);

}  // namespace server
