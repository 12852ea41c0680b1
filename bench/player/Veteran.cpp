/*
 * Fills the player's role and surrounds him with other players before anything is measured. The
 * crowd has to exist first, because friends, requests, arena records, guilds and chat all refer to
 * its members. Its order matters: the first players become friends, the rest ask for friendship,
 * and the guilds take their founders and members from the front.
 */
#include "bench/player/Veteran.h"

#include "Classes/CfgMaster/DebrisCfgMaster.h"
#include "Classes/CfgMaster/DotaItemCfgMaster.h"
#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Limits.h"
#include "server/Limits.h"
#include "server/Turn.h"
#include "server/ZoneState.pb.h"
#include "server/roles/Awards.h"
#include "server/roles/Belongings.h"
#include "server/roles/Mails.h"
#include "tests/player/Requests.h"

using namespace server;

namespace {

constexpr int kFriends = 160;  // of the highest VIP
constexpr int kChatLines = 50;
constexpr int kArenaRecords = 20;
constexpr char kLine[] = "Who comes along to the swamp tonight? Bring medicine, it is a long way.";

void makeGreat(Role& role, uint32_t place) {
  // The greater the place, the weaker the role; the player himself has place 0. Divisions drop the
  // remainder: place 17 gives level 58, show 2 and stage 29. The numbers are unsigned, so places
  // must stay small enough not to go below zero.
  role.mutable_player()->set_level(60 - place / 8);
  role.mutable_player()->set_viplv(10);
  role.mutable_player()->set_showid(1 + place % 4);
  role.mutable_player()->set_newestwarmapid(30 - place / 16);
  role.set_best_endless_score(900'000 - place);
  role.set_arena_score(3000 - place);
  give(role, {coins(50'000'000 - place), gold(500'000 - place)});
}

// Unlike things, since each kind has a picture of its own.
void fillBagAndRack(Role& role) {
  // The capacities come first, as the loops below go on until no place is free.
  role.mutable_bag()->set_capacity(kBagCells);
  role.mutable_weapons()->set_capacity(kMostWeapons);
  for (const auto& row : the<CDebrisCfgMaster>().rows())
    give(role, Thing{vmsg::THING_FRAGMENT, row.debrisid(), 99});
  for (const auto& row : the<DotaItemCfgMaster>().rows())
    give(role, Thing{vmsg::THING_PART, row.dotaitemid(), 9});
  for (const auto& row : the<CItemCfgMaster>().rows()) {
    // Stops at half of the cells, which leaves the other half for equipment.
    if (freeCells(role) > kBagCells / 2) give(role, item(row.itemid(), 9));
  }
  const auto& pieces = the<CEquipmentCfgMaster>().rows();
  // Steps of seven spread the choice over the table and wrap at its end: of 20 rows it takes 0, 7,
  // 14, 1, 8 and so on. Every piece has to take up a cell, or the loop would not end.
  for (int i = 0; freeCells(role) > 0; i += 7)
    give(role, Thing{vmsg::THING_EQUIPMENT, pieces[i % pieces.size()].equipcfgid(), 1});
  const auto& weapons = the<CWeaponCfgMaster>().rows();
  for (int i = 0; freeWeaponPlaces(role) > 0; i += 7)
    give(role, Thing{vmsg::THING_WEAPON, weapons[i % weapons.size()].cfgid(), 1});
}

void fillMailbox(Role& role) {
  for (int i = 0; i < rules::kMostMails; ++i)
    sendMail(role, "Your prize of day " + std::to_string(i), kLine, {gold(5 + i), coins(100 + i)});
}

void addArenaRecord(Role& role, const Role& opponent) {
  vmsg::CSArenaOneRecord& record = *role.add_arena_records();
  record.set_opponentuin(opponent.player().uin());
  record.set_opponentname(opponent.player().nick());
  record.set_time(static_cast<uint32_t>(role.last_seen()));
  record.set_ismewin(0);
  record.set_ismechallenger(0);
  record.set_isfightback(0);
  record.set_scorechange(-10);
  record.set_coinchange(0);
}

}  // namespace

void Veteran::enterCrowdedCity(Guild guild) {
  enterOpenCity([](Role& role) {
    makeGreat(role, 0);
    fillBagAndRack(role);
    fillMailbox(role);
  });
  // Known only once he has entered, and needed by all that the others send him.
  const uint32_t me = the<UserObj>().info.uin;
  const std::vector<Player*> crowd = addCrowd();
  changeRole([&](Role& role) {
    // The same first 160 who have him as a friend from addCrowd, so the friendship holds on both
    // sides.
    for (int i = 0; i < kFriends; ++i) role.add_friends(crowd[i]->uin);
    for (int i = 0; i < kFriends; ++i) role.add_stamina_gifts(crowd[i]->uin);
    for (size_t i = kFriends; i < crowd.size(); ++i) role.add_friend_requests(crowd[i]->uin);
    for (int i = 0; i < kArenaRecords; ++i) addArenaRecord(role, crowd[i]->role());
  });
  // These founders have a guild now, which is why fillGuild starts behind them.
  for (int i = 0; i < kMostGuildsListed; ++i)
    asks::foundGuild(*crowd[i], "Guild " + std::to_string(i));
  if (guild == Guild::LEADS_A_FULL_ONE) fillGuild(crowd);
  for (int i = 0; i < kChatLines; ++i) {
    asks::accepted(*crowd[i], asks::say(vmsg::CHAT_CHANNEL_WORLD, kLine));
    asks::accepted(*crowd[i], asks::whisper(me, kLine));
  }
  // The loop before gave one whisper from each of fifty players; this one makes a single long
  // conversation, 51 lines with the first player's earlier one.
  for (int i = 0; i < kChatLines; ++i) {
    advance(1);  // nobody may talk faster
    asks::accepted(*crowd[0], asks::whisper(me, kLine));
  }
  for (Player* const player : crowd) player->leave();
  settle();
  longestFrameAfter([] {});  // the city has been seen
}

// Counts from 1, since place 0 is the player's own; the player of place 1 is crowd[0].
std::vector<Player*> Veteran::addCrowd() {
  std::vector<Player*> crowd;
  for (uint32_t place = 1; place <= kFriends + kMostWaitingRequests; ++place) {
    crowd.push_back(&otherPlayer("Player" + std::to_string(place), [place](Role& role) {
      makeGreat(role, place);
      if (place <= kFriends) role.add_friends(the<UserObj>().info.uin);
    }));
  }
  return crowd;
}

// Uses up the crowd in order: the founder, the members, then those who apply. Before the
// applicants that is kGuildSize - 2 players behind the founders of the listed guilds, and both
// together must not exceed the 160 friends, or the applicants would run out.
void Veteran::fillGuild(const std::vector<Player*>& crowd) {
  const uint32_t me = the<UserObj>().info.uin;
  auto next = crowd.begin() + kMostGuildsListed;
  const uint64_t id = asks::foundGuild(**next++, "Full House");
  world().run([&](Turn& turn) {
    // Takes the last guild of the zone for the one just founded.
    server::Guild& guild = *turn.zone().mutable_guilds()->rbegin();
    const auto admit = [&](uint32_t uin, uint32_t privilege) {
      auto& member = *guild.add_members();
      member.set_uin(uin);
      member.set_privilege(privilege);
      turn.roleOf(uin).mutable_player()->set_guildid(id);
    };
    admit(me, vmsg::GUILD_CHAIRMAN);
    // The founder is the first member; he steps down, so that the player is the only chairman.
    guild.mutable_members(0)->set_privilege(vmsg::GUILD_MEMBER);
    // Stops one short of the full size, so there is still a place when the requests arrive. With a
    // size of 20 it would be the founder, the player and 17 more.
    while (guild.members_size() < int{rules::kGuildSize} - 1)
      admit((*next++)->uin, vmsg::GUILD_MEMBER);
  });
  the<UserObj>().info.guildID = id;  // as his login would have told him
  for (int i = 0; i < kMostWaitingRequests; ++i) asks::accepted(**next++, asks::applyTo(id));
}
