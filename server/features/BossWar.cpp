// The war against the world boss. The first who comes opens one; all fight the same hit points,
// each in a scene of his own, until these are gone or the time is up. A lost war pays nothing.
#include <map>
#include <set>

#include "Classes/CfgMaster/WorldBossLvCfgMaster.h"
#include "Classes/rules/Vip.h"
#include "server/Feature.h"
#include "server/Lists.h"
#include "server/Pace.h"
#include "server/features/events/ActivityStates.h"
#include "server/features/events/StandIn.h"
#include "server/roles/Awards.h"
#include "server/roles/Fights.h"

namespace server {
namespace {

// Runs at most one war at a time, held in the server's memory and shared by all who attend. The
// first to attend opens it, the tick announces its beginning and ends it when the time is up, and
// reported damage lowers the common hit points until the last hit ends it. Either end goes through
// endWar, which takes the war out of memory, pays open revivals back, and after a victory mails
// prizes by damage. Paid revivals are kept in the role and not in the war, so they can still be
// refunded after a restart.
constexpr int64_t kSecondsToPrepare = 10;
constexpr int64_t kSecondsToFight = 900;

// The hit points left and all booked damage together make up totalHP, since each hit moves the
// same amount from one to the other.
struct War {
  uint32_t level;
  uint64_t totalHP;
  uint64_t hp;
  // The end of the preparation, not the moment of opening: a war opened at 1000 starts at 1010 and
  // ends at 1910.
  int64_t start;
  bool hasBegun = false;
  // Only those who are there now. Leaving removes a player here but not from the damage, so he may
  // come back and add to his sum.
  std::vector<uint32_t> attendees;
  std::map<uint32_t, uint64_t> damage;  // of all who have been there

  int64_t end() const { return start + kSecondsToFight; }
  bool isAttendedBy(uint32_t uin) const { return has(attendees, uin); }
};

struct Wars {
  std::optional<War> running;
  // Of the one before: a report that is still under way must not turn its victory into a failure.
  std::set<uint32_t> veterans;
  // The nick of whoever struck the last hit of the war before, empty if its time ran out.
  std::optional<std::string> killer;
};

Wars& wars(Turn& turn) { return turn.memory().of<Wars>(); }

// Null when no war is running or the caller is not in it. The pointer leads into the shared memory
// and is dead once endWar has emptied it.
War* warOf(Call& call) {
  std::optional<War>& war = wars(call).running;
  return war && war->isAttendedBy(call.session.uin) ? &*war : nullptr;
}

// Returns the message so that the caller can add what happened, a hit or a newcomer, to the hit
// points.
vmsg::CSBossChallengeDamageNotification& tellHitPoints(Turn& turn, const War& war) {
  Message& news = turn.noticeTo(war.attendees, vmsg::CMD_BOSS_DAMAGE_NOTIFY);
  auto& damages = *news.mutable_bosschallengersp()->mutable_damages();
  damages.set_bosshp(war.hp);
  return damages;
}

void tellEnd(Turn& turn, const std::vector<uint32_t>& uins,
             const std::optional<std::string>& killer) {
  Message& news = turn.noticeTo(uins, vmsg::CMD_BOSS_STATE_NOTIFY);
  auto& end = *news.mutable_bosschallengersp()->mutable_bosschallengestatenotify();
  end.set_state(vmsg::BOSS_CHALLENGE_STAT_OVER);
  if (killer) end.set_additionalmsg1(*killer);
}

// --- Revivals

// Until the next hit the paid revivals are a fight of their own: who is out of the war by then,
// whether by its end or by a lost link, gets his gold back.
bool isJustRevived(const Role& role) { return role.fight().start() == vmsg::CMD_BOSS_RELIVE; }

void relive(Call& call) {
  known(warOf(call));
  Role& role = call.role();
  const uint32_t price = bossRules().relivecost();
  take(role, gold(price));
  // Revivals without a hit between them add up: at a price of 10 the second one leaves 20 as paid,
  // and all of it is refunded. The old sum is read before beginFight starts the record anew.
  const uint32_t paidBefore = isJustRevived(role) ? role.fight().paid() : 0;
  beginFight(role, vmsg::CMD_BOSS_RELIVE);
  role.mutable_fight()->set_paid(paidBefore + price);
  call.reply();
}

// A hit shows that the revival was used. Without the record there is nothing left to refund.
void confirmRevival(Role& role) {
  if (isJustRevived(role)) role.clear_fight();
}

// Clears the record along with the refund, so a second call for the same revival pays nothing.
void payRevivalBack(Role& role) {
  if (!isJustRevived(role)) return;
  earn(role, {gold(role.fight().paid())});
  role.clear_fight();
}

// The server has died, and the war with it.
void start(Turn& turn) {
  for (const Role& role : turn.store().all()) {
    if (isJustRevived(role)) payRevivalBack(turn.roleOf(role.player().uin()));
  }
}

// --- The war's course

void openWar(Turn& turn, const Role& opener) {
  // The opener's level alone decides how strong the boss is. Those who come later do not change
  // it.
  const auto& row =
      known(the<CWorldBossLvCfgMaster>().GetWorldBossCfgByLv(opener.player().level()));
  turn.announce(bossRules().preparenotifyid());
  wars(turn).running = War{row.level(), row.hp(), row.hp(), now() + kSecondsToPrepare};
  setRunning(turn, vmsg::ACT_WORLD_BOSS, true);
}

// Ranks by damage, highest first. The list comes out of the map ordered by uin and the sort is
// stable, so equal damage leaves the lower uin ahead: 300 by uin 7, 500 by uin 9 and 300 by uin 12
// give the order 9, 7, 12. Who did no damage gets neither a place nor a prize.
void payHunters(Turn& turn, const War& war) {
  std::vector<std::pair<uint32_t, uint64_t>> hunters(war.damage.begin(), war.damage.end());
  std::erase_if(hunters, [](const auto& hunter) { return hunter.second == 0; });
  std::ranges::stable_sort(hunters, std::greater{}, [](const auto& each) { return each.second; });
  for (int place = 0; place < std::ssize(hunters); ++place) {
    Role* const role = turn.findRole(hunters[place].first);
    // A role that is not found still keeps its place, so nobody behind it moves up.
    if (!role) continue;
    const auto& prizes = bossRules().toprankerawardpkgs();
    const std::string text =
        "The world boss is defeated. Your rank among the hunters: " + std::to_string(place + 1) +
        " of " + std::to_string(hunters.size()) + ". Here is your reward.";
    // The first places have a package each, all others share one kind. With three packages, the
    // fourth hunter has place 3 and gets the attendee's.
    sendMail(*role, kBossMailTitle, text,
             drawPackage(place < prizes.size() ? prizes[place] : bossRules().attendeeawardpkg()));
    // Closes the war to him for the rest of the day, see attend.
    role->mutable_daily()->set_boss_beaten(true);
  }
}

void endWar(Turn& turn, const std::optional<std::string>& killer) {
  turn.guardMemory();  // a war is over when its prizes are saved
  // Needs a running war. It is moved out first, so the steps below work on a copy of their own
  // while warOf already finds none.
  const War war = *std::exchange(wars(turn).running, std::nullopt);
  setRunning(turn, vmsg::ACT_WORLD_BOSS, false);
  wars(turn).killer = killer;
  wars(turn).veterans.clear();
  // Everyone who ever attended, even without damage or after leaving.
  for (const auto& [uin, damage] : war.damage) wars(turn).veterans.insert(uin);

  // Also to those who have left, but could not be saved then.
  for (const auto& [uin, damage] : war.damage) {
    if (Role* const role = turn.findRole(uin)) payRevivalBack(*role);
  }
  tellEnd(turn, war.attendees, killer);
  if (!killer) return turn.announce(bossRules().failnotifyid());
  turn.announce(bossRules().successnotifyid(), {*killer});
  payHunters(turn, war);
}

void tick(Turn& turn) {
  std::optional<War>& war = wars(turn).running;
  if (!war || now() < war->start) return;
  if (now() >= war->end()) return endWar(turn, std::nullopt);
  // The exchange sets the flag as it reads it, so the start is announced by one tick only.
  if (!std::exchange(war->hasBegun, true)) turn.announce(bossRules().startnotifyid());
}

// --- Coming and going

void attend(Call& call) {
  Role& role = call.role();
  letStandInReturn(call, role);
  require(!role.daily().boss_beaten() && !role.has_stand_in_day(), Reason::TOMORROW);
  require(mayJoin(call, role, vmsg::ACT_WORLD_BOSS), Reason::NOT_OPEN);
  // Who is already in gets no second entry, neither in the list nor in the news.
  if (warOf(call)) return;
  if (!wars(call).running) openWar(call, role);

  War& war = *wars(call).running;
  const uint32_t uin = call.session.uin;
  // The news is addressed while the newcomer is not yet on the list, so it goes to those who were
  // there before him.
  vmsg::CSBossChallengeEnterEvent& entry = *tellHitPoints(call, war).add_playerentry();
  entry.set_uid(uin);
  entry.set_nick(role.player().nick());
  war.attendees.push_back(uin);
  // Does nothing for one who returns: his earlier damage stays.
  war.damage.try_emplace(uin, 0);
  // From now on this war counts for him. If he leaves it and still reports, he must not be told of
  // the former victory.
  wars(call).veterans.erase(uin);
}

// His damage stays booked.
void leave(Turn& turn, Session& session) {
  std::optional<War>& war = wars(turn).running;
  // Erasing tells whether he attended at all. If not, nothing is refunded.
  if (!war || std::erase(war->attendees, session.uin) == 0) return;
  if (Role* const role = turn.findRole(session.uin)) payRevivalBack(*role);
}

void attendOrLeave(Call& call) {
  const uint32_t attends = call.request.bosschallengerqst().attendorleave();
  require(attends <= 1);
  require(admitNews<ScenePace>(call), Reason::TOO_FAST);
  if (attends)
    attend(call);
  else
    leave(call, call.session);
  call.reply().mutable_bosschallengersp()->set_attendorleave(attends);
}

void query(Call& call) {
  const War& war = known(warOf(call));
  auto& info = *call.reply().mutable_bosschallengersp()->mutable_challengeinfo();
  info.set_starttime(static_cast<uint32_t>(war.start));
  info.set_stoptime(static_cast<uint32_t>(war.end()));
  // The preparation is counted back from the start, which gives the moment of opening.
  info.set_preparetime(static_cast<uint32_t>(war.start - kSecondsToPrepare));
  info.set_bossid(0);  // the client chooses the look, by its weekday
  info.set_bosslevel(war.level);
  info.set_bosscurhp(war.hp);
  info.set_bosstotalhp(war.totalHP);
  info.set_state(war.hasBegun ? vmsg::BOSS_CHALLENGE_STAT_2 : vmsg::BOSS_CHALLENGE_STAT_1);
}

// --- Fighting

void reportDamage(Call& call) {
  if (!admitNews<ScenePace>(call)) return;
  const uint32_t uin = call.session.uin;
  War* const war = warOf(call);
  // A late report is answered with the end of the war. Veterans of a won war get the killer's name
  // with it, others get the end without a name.
  if (!war)
    return tellEnd(call, {uin},
                   wars(call).veterans.contains(uin) ? wars(call).killer : std::nullopt);

  const auto& report = call.request.bosschallengerqst().damagereport().mydamage();
  // No more than the boss has left: a report of 500 against 120 hit points counts as 120. So the
  // hit points cannot fall below zero, and the ranking has no damage beyond them.
  const auto damage = static_cast<uint32_t>(std::min<uint64_t>(report.damage(), war->hp));
  if (damage == 0) return;
  confirmRevival(call.role());
  const std::string nick = call.role().player().nick();
  call.guardMemory();
  war->hp -= damage;
  war->damage[uin] += damage;

  vmsg::CSSingleAttendeeDamageEvent& hit = *tellHitPoints(call, *war).add_damages();
  hit.set_uid(uin);
  hit.set_nick(nick);
  hit.set_damage(damage);
  hit.set_skillid(report.skillid());
  // Comes last, after the hit has been told, because the war is gone from memory afterwards.
  if (war->hp == 0) endWar(call, nick);
}

// Hiring takes the gold and notes the day, dismissing gives the gold back and clears it. Asking
// for what is already so changes nothing and costs nothing.
void delegate(Call& call) {
  Role& role = call.role();
  const uint32_t hires = call.request.bosschallengerqst().delegatetype();
  require(hires <= 1);
  letStandInReturn(call, role);
  if (hires && !role.has_stand_in_day()) {
    require(role.player().viplv() >= rules::kVipForStandIn, Reason::LEVEL);
    require(!mayJoin(call, role, vmsg::ACT_WORLD_BOSS));
    take(role, gold(bossRules().delegatecost()));
    role.set_stand_in_day(dayOfNextWar(call, role));
  } else if (!hires && role.has_stand_in_day()) {
    give(role, gold(bossRules().delegatecost()));
    role.clear_stand_in_day();
  }
  // Reports what now holds for the role, not what was asked for.
  call.reply().mutable_bosschallengersp()->set_delegatetype(role.has_stand_in_day());
}

constexpr Command kCommands[] = {
    {vmsg::CMD_BOSS_ATTEND_OR_LEAVE, attendOrLeave},
    {vmsg::CMD_BOSS_QUERY, query},
    {vmsg::CMD_BOSS_REPORT_DAMAGE, reportDamage},
    {vmsg::CMD_BOSS_RELIVE, relive},
    {vmsg::CMD_BOSS_DELEGATE, delegate},
};

}  // namespace

Feature bossWarFeature() {
  return {.commands = kCommands, .start = start, .tick = tick, .leave = leave};
}

}  // namespace server
