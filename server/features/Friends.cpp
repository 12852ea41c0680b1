// The friends: asking and answering, the stamina that they give each other, and taking one along
// into a stage. A friendship is in both roles or in neither. Rivals say yes at once, and have a
// gift for their friends every day.

#include <algorithm>
#include <cstdlib>

#include "Classes/rules/Limits.h"
#include "server/Feature.h"
#include "server/Limits.h"
#include "server/Lists.h"
#include "server/Texts.h"
#include "server/World.h"
#include "server/roles/Awards.h"
#include "server/roles/Fights.h"
#include "server/roles/Profile.h"
#include "server/roles/Progress.h"
#include "server/roles/Rivals.h"

namespace server {
namespace {

// For each level of the friend, and each time that he has come along today.
constexpr uint32_t kCompanionCoins = 100;
constexpr uint32_t kStaminaOfAGift = 2;
// Limits both the list that propose sends and the number that askSeveral takes, so a whole list
// can be asked at once.
constexpr int kMostProposed = 10;
// They have asked every new role.
constexpr uint32_t kEagerRivals[] = {rivalUin(0), rivalUin(1)};

using Uins = google::protobuf::RepeatedField<uint32_t>;

// The lists of friends, requests and gifts hold 32 bits, so the uin is narrowed here for all of
// them.
uint32_t uinOf(const Role& role) { return static_cast<uint32_t>(role.player().uin()); }

// Compares in 64 bits, so a number too large for the list matches nothing instead of being cut
// down to someone else's. A uin that is not there does no harm.
void drop(Uins* uins, uint64_t uin) {
  eraseIf(*uins, [uin](uint32_t each) { return each == uin; });
}

// Friendship is checked before the other role is fetched, so a client can't reach a stranger's
// role through it.
Role& friendOf(Call& call, uint64_t uin) {
  require(has(call.role().friends(), uin), Reason::NO_SUCH_PLAYER);
  return call.roleOf(uin);
}

vmsg::CSFriendRespond& answer(Call& call) { return *call.reply().mutable_friendrespond(); }

// --- The lists

// As the role sees the other one.
vmsg::CSOneFriend entryOf(Turn& turn, const Role& role, const Role& other) {
  // The day's list has one entry for each time he came along, so the same uin may stand in it
  // repeatedly.
  const auto fights =
      static_cast<uint32_t>(std::ranges::count(role.daily().companions(), uinOf(other)));
  const vmsg::CSPlayerDetailInfo hero = detailInfo(other);
  vmsg::CSOneFriend entry;
  entry.set_uin(uinOf(other));
  entry.set_name(other.player().nick());
  entry.set_level(other.player().level());
  entry.set_fightpower(static_cast<uint32_t>(hero.fightpower()));
  entry.set_showid(hero.showid());
  entry.set_isonline(turn.sessionOf(uinOf(other)) != nullptr);
  entry.set_fightcnt(fights);
  // The first time each day costs nothing. A friend of level 30 who has come twice today costs 100
  // * 30 * 2 = 6000.
  entry.set_invitecostcoin(kCompanionCoins * entry.level() * fights);
  return entry;
}

// The friends from whom a gift waits.
Uins giversOf(const Role& role) {
  // Gifts from players are stored in the role, while those of rivals are worked out: every rival
  // among the friends counts until he is on today's list of collected ones. The copy keeps the
  // role unchanged.
  Uins givers = role.stamina_gifts();
  for (const uint32_t uin : role.friends()) {
    if (isRival(uin) && !has(role.daily().stamina_collected(), uin)) givers.Add(uin);
  }
  return givers;
}

bool mayCollect(const Role& role) {
  return role.daily().stamina_collected_size() < int{rules::kGiftsADay};
}

// Into either of the replies that tell them. One that must wait until tomorrow is none yet: its
// button would stand in the way of giving something back.
template <class Reply>
void showGifts(const Role& role, Reply& reply) {
  if (mayCollect(role)) {
    for (const uint32_t uin : giversOf(role)) reply.add_recvmanualuinlst(uin);
  }
  // How many were collected today, not how many wait. It is set even when the list above stays
  // empty.
  reply.set_recvmanualcnt(static_cast<uint32_t>(role.daily().stamina_collected_size()));
}

// Only present friends: so the list has an end, however many have come and gone today.
template <class Reply>
void showGiven(const Role& role, Reply& reply) {
  for (const uint32_t uin : role.friends()) {
    if (has(role.daily().stamina_given(), uin)) reply.add_sendmanualuinlst(uin);
  }
}

// Takes the role apart from the turn, because it fills the reply to a query as well as the notices
// to players who asked nothing.
void showFriends(Turn& turn, const Role& role, Message& message) {
  auto& lists = *message.mutable_friendrespond()->mutable_friendqueryrsp();
  const auto fill = [&](auto* list, const Uins& uins) {
    for (const uint32_t uin : uins) {
      // A uin whose role can't be found is left out of the list, and the rest is still shown.
      if (const Role* const other = turn.findRole(uin)) *list->Add() = entryOf(turn, role, *other);
    }
  };
  fill(lists.mutable_friendlst(), role.friends());
  fill(lists.mutable_adminreqlst(), role.friend_requests());
  showGiven(role, lists);
  showGifts(role, lists);
}

void queryFriends(Call& call) { showFriends(call, call.role(), call.reply()); }

void tellChanges(Turn& turn, const Role* before, const Role& role) {
  const uint32_t uin = uinOf(role);
  if (!turn.sessionOf(uin)) return;
  // Without an earlier state the requests count as changed. That also guards the next condition,
  // which reads before only when it is not null.
  const bool hasOtherRequests =
      !before || !std::ranges::equal(before->friend_requests(), role.friend_requests());
  // Gifts are told only when there are more of them. Collecting one makes the list shorter, and
  // its own reply shows that.
  if (hasOtherRequests || !std::ranges::equal(before->friends(), role.friends()) ||
      role.stamina_gifts_size() > before->stamina_gifts_size())
    showFriends(turn, role, turn.noticeTo(uin, vmsg::CMD_FRIEND_QUERY));
  if (!hasOtherRequests) return;
  turn.noticeTo(uin, vmsg::CMD_FRIEND_REQUESTS_NOTIFY)
      .mutable_friendrespond()
      ->set_reqnumnotifyrsp(static_cast<uint32_t>(role.friend_requests_size()));
}

// Players before rivals, and the nearest in level first.
void propose(Call& call) {
  const Role& role = call.role();
  std::vector<Role> strangers = call.store().all();
  // Leaves out the role itself, its friends and those whom it has already asked. Those who have
  // asked it stay in, and asking them makes the friendship at once.
  std::erase_if(strangers, [&](const Role& other) {
    return uinOf(other) == uinOf(role) || has(role.friends(), uinOf(other)) ||
           has(other.friend_requests(), uinOf(role));
  });
  // False sorts before true, so players come first. For a hero of level 20, a player of level 22
  // comes before one of 15, and a rival of level 20 after both. The 64 bits keep the difference
  // from wrapping below zero, and equals keep the store's order.
  std::ranges::stable_sort(strangers, {}, [&](const Role& other) {
    return std::pair(isRival(uinOf(other)),
                     std::abs(int64_t{other.player().level()} - role.player().level()));
  });

  auto& reply = *answer(call).mutable_proposefriendrsp();
  for (const Role& other : strangers) {
    if (reply.friendlst_size() < kMostProposed) *reply.add_friendlst() = entryOf(call, role, other);
  }
}

// --- Asking and answering

bool hasRoom(const Role& role) {
  // Rivals have no limit, or they would be full after a while and could no longer say yes to
  // everybody.
  return isRival(uinOf(role)) ||
         static_cast<uint32_t>(role.friends_size()) < privilege(role, vmsg::VIP_FRIENDS);
}

void befriend(Role& one, Role& other) {
  // Both are checked before either is touched, which keeps a friendship from ending up in one role
  // only.
  require(hasRoom(one) && hasRoom(other), Reason::FRIENDS_FULL);
  // Each side is paired with the uin of the other. A request is dropped on both sides, since they
  // may have asked each other.
  for (const auto& [role, uin] : {std::pair(&one, uinOf(other)), std::pair(&other, uinOf(one))}) {
    drop(role->mutable_friend_requests(), uin);
    role->add_friends(uin);
    // Reports the number of friends after the new one was added.
    reach(*role, vmsg::MILESTONE_TARGET_FRIENDS, static_cast<uint32_t>(role->friends_size()));
  }
}

// When it refuses, nothing has changed.
void ask(Role& role, Role& other) {
  require(&role != &other);
  require(!has(role.friends(), uinOf(other)), Reason::FRIENDS_ALREADY);
  require(hasRoom(role), Reason::FRIENDS_FULL);
  // A request that meets one from the other side needs no answer: both want it, so they become
  // friends right away.
  if (isRival(uinOf(other)) || has(role.friend_requests(), uinOf(other)))
    return befriend(role, other);

  Uins& requests = *other.mutable_friend_requests();
  // Asking again is accepted quietly and adds no second entry.
  if (has(requests, uinOf(role))) return;
  // New requests are added at the end, so the first is the oldest, and it gives way when the list
  // is full.
  if (requests.size() >= kMostWaitingRequests) requests.erase(requests.begin());
  requests.Add(uinOf(role));
}

// "Max" of "Max.s3", and of "Max.S3" as well.
std::string withoutZone(const std::string& name) {
  const std::string zone = ".s" + std::to_string(kZone);
  // Capitals are ignored only for the comparison. What is returned keeps those that were typed.
  const bool hasZone = withoutCapitals(name).ends_with(withoutCapitals(zone));
  return hasZone ? name.substr(0, name.size() - zone.size()) : name;
}

// The client puts the zone behind a name, unless that has ".s" in it: whoever types ".S3" sends
// two.
Role& roleNamed(Call& call, const std::string& name) {
  const std::string typed = withoutZone(name);
  // For "Max.S3.s3" it tries "Max.S3", then "Max", and at last the whole text, for a name that
  // really ends like that.
  for (const std::string& each : {typed, withoutZone(typed), name}) {
    if (const std::optional<uint32_t> uin = call.store().uinOf(each)) return call.roleOf(*uin);
  }
  throw Refusal{Reason::NO_SUCH_PLAYER};
}

void askByName(Call& call) {
  Role& other = roleNamed(call, call.request.friendrequest().friendaddrqst());
  ask(call.role(), other);
  answer(call).set_addrequinrsp(uinOf(other));
}

void askSeveral(Call& call) {
  const auto& uins = call.request.friendrequest().batchaddrqst().uinlst();
  require(uins.size() <= kMostProposed);
  auto& asked = *answer(call).mutable_batchaddrsp();
  // The uin is added after ask, so the reply names only those for whom it was not refused.
  doForEach(call, uins, [&](uint64_t uin) {
    ask(call.role(), call.roleOf(uin));
    asked.add_uinlst(uin);
  });
}

void accept(Call& call) {
  const uint64_t uin = call.request.friendrequest().adminaddfrienduin();
  // Without this check a client could make anyone its friend by accepting a request that was never
  // made.
  require(has(call.role().friend_requests(), uin));
  befriend(call.role(), call.roleOf(uin));
  *answer(call).mutable_adminaddrsp() = entryOf(call, call.role(), call.roleOf(uin));
}

void refuse(Call& call) {
  const uint64_t uin = call.request.friendrequest().adminrefuseuin();
  require(has(call.role().friend_requests(), uin));
  // Only the own list changes. The one who asked is not told and may ask again.
  drop(call.role().mutable_friend_requests(), uin);
  answer(call).set_adminrefuseuin(uin);
}

void forget(Role& role, const Role& other) {
  drop(role.mutable_friends(), uinOf(other));
  // The gift has to go too, since giversOf lists stored gifts without asking whether the giver is
  // still a friend.
  drop(role.mutable_stamina_gifts(), uinOf(other));
}

void endFriendship(Call& call) {
  Role& other = friendOf(call, call.request.friendrequest().frienddelrqst());
  forget(call.role(), other);
  forget(other, call.role());
  answer(call).set_frienddelrsp(uinOf(other));
}

// --- What friends do for each other

void giveStamina(Call& call) {
  Role& role = call.role();
  Role& other = friendOf(call, call.request.friendrequest().sendmanualuin());
  // Once a day for each friend, whether or not he has collected the last one.
  require(!has(role.daily().stamina_given(), uinOf(other)), Reason::TOMORROW);
  role.mutable_daily()->add_stamina_given(uinOf(other));
  // A gift that still waits from an earlier day is not doubled: the friend finds one from each
  // giver. The giving counts for the daily target all the same.
  if (!has(other.stamina_gifts(), uinOf(role))) other.add_stamina_gifts(uinOf(role));
  count(role, vmsg::DAILY_TARGET_SEND_MANUAL);
  showGiven(role, *answer(call).mutable_sendmanualrsp());
}

void collectStamina(Call& call) {
  Role& role = call.role();
  const uint64_t uin = call.request.friendrequest().recvmanualuin();
  // Asks giversOf and not the stored gifts, so that the daily gift of a rival can be collected as
  // well.
  require(has(giversOf(role), uin));
  require(mayCollect(role), Reason::TOMORROW);
  // Does nothing for a rival, whose gift is not stored. What ends his for today is the entry in
  // the next line.
  drop(role.mutable_stamina_gifts(), uin);
  role.mutable_daily()->add_stamina_collected(static_cast<uint32_t>(uin));
  give(role, stamina(kStaminaOfAGift));
  showGifts(role, *answer(call).mutable_recvmanualrsp());
}

// He is paid when his stage begins, in Stages.cpp.
void inviteToFight(Call& call) {
  const Role& role = call.role();
  const Role& companion =
      friendOf(call, call.request.friendrequest().invitefightrqst().frienduin());
  // Uses the same sum as the friend list, so the price is the one that the client was shown.
  const uint32_t price = entryOf(call, role, companion).invitecostcoin();
  // Only checks that the coins are there and takes none yet.
  require(role.player().coin() >= price, Reason::COIN);
  // Kept in the session and not in the role. Inviting someone else replaces the earlier companion
  // and his price.
  call.session.memory.of<Companion>() = {uinOf(companion), price};
  *answer(call).mutable_invitefriendrsp()->mutable_friendfightinfo() = detailInfo(companion);
}

// These are ordinary waiting requests, which the player accepts or refuses like any other.
void beAsked(Role& role) {
  for (const uint32_t uin : kEagerRivals) role.add_friend_requests(uin);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_FRIEND_QUERY, queryFriends},
    {vmsg::CMD_FRIEND_QUERY_PROPOSED, propose},
    {vmsg::CMD_FRIEND_ADD, askByName},
    {vmsg::CMD_FRIEND_ADD_ALL, askSeveral},
    {vmsg::CMD_FRIEND_ACCEPT, accept},
    {vmsg::CMD_FRIEND_REFUSE, refuse},
    {vmsg::CMD_FRIEND_DELETE, endFriendship},
    {vmsg::CMD_FRIEND_SEND_MANUAL, giveStamina},
    {vmsg::CMD_FRIEND_RECEIVE_MANUAL, collectStamina},
    {vmsg::CMD_FRIEND_INVITE_FIGHT, inviteToFight},
};

}  // namespace

// Telling other players is left to tellChanges, which compares a role before and after. So ask,
// befriend and forget just change the roles and send nothing themselves. A new rival starts with
// no requests waiting.
Feature friendsFeature() {
  return {.commands = kCommands,
          .newRole = beAsked,
          .newRival = [](Role& rival) { rival.clear_friend_requests(); },
          .changed = tellChanges};
}

}  // namespace server
