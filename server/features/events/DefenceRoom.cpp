/*
 * Runs the common defence from the first member's arrival to the farewell. joinDefence admits a
 * player, the next tick asks his client to get ready, and show makes him a full member who hears
 * news and is given monsters. Reports from members change monsters, bases and scores, while tick
 * sends the gathered scores and moves the waves on. The room and the marks of running activities
 * live in the server's memory, the Farewell in the session's. An ended room is only emptied of its
 * members; the next to join replaces it with a fresh one.
 */
#include "server/features/events/DefenceRoom.h"

#include <algorithm>

#include "Classes/CVLib/CVRandom.h"
#include "Classes/rules/Limits.h"
#include "server/Feature.h"
#include "server/Limits.h"
#include "server/features/events/ActivityStates.h"
#include "server/roles/Awards.h"

namespace server {
namespace {

constexpr size_t kMonstersPerMember = 3;
constexpr uint32_t kFirstUpperLane = 2;  // the players' buttons lie over the lower ones
constexpr int64_t kShortWait = 5;        // before the first wave, and when the field is clear
constexpr int64_t kLongWait = 30;
constexpr int64_t kSecondsOfLastWave = 60;
constexpr int kMostInAReport = kMostPlayersSeen * rules::kDefenceLanes;  // all that can be there
// The same rate serves the coins shown by tellScores and those paid by payForDefence, so the two
// must not drift apart.
constexpr uint64_t kDamagePerCoin = 10;

// Clients know the news by their member, not by these.
constexpr auto kControlNews = vmsg::CMD_DEFENCE_NOTIFY_1903;
constexpr auto kBasesNews = vmsg::CMD_DEFENCE_NOTIFY_1904;
constexpr auto kMonsterHPNews = vmsg::CMD_DEFENCE_NOTIFY_1905;
constexpr auto kHeroHPNews = vmsg::CMD_DEFENCE_NOTIFY_1907;
constexpr auto kMonstersNews = vmsg::CMD_DEFENCE_NOTIFY_1908;
constexpr auto kRankingNews = vmsg::CMD_DEFENCE_NOTIFY_1911;
constexpr auto kWaitNews = vmsg::CMD_DEFENCE_NOTIFY_1912;
constexpr auto kCoinsNews = vmsg::CMD_DEFENCE_NOTIFY_1913;
constexpr auto kDamageNews = vmsg::CMD_DEFENCE_NOTIFY_1915;

// Of a session.
struct Farewell {
  // Set by sendHome, cleared by joinDefence and read by roomOf, so that late reports do not bring
  // the farewell again and again.
  bool isTold = false;
};

vmsg::CSCVZRespond& tell(Turn& turn, const std::vector<uint32_t>& uins, vmsg::CS_CMD_ID command) {
  return *turn.noticeTo(uins, command).mutable_cvzrespond();
}

void addHitPoints(vmsg::CSCVZHitMonsterNotify& news, uint32_t monsterID, uint32_t hp) {
  vmsg::CSCVZMonsterHP& entry = *news.add_monsterhp();
  entry.set_monsterid(monsterID);
  entry.set_hp(hp);
}

// While he reads of the end, those of the next room must not see him.
void sendHome(Turn& turn, Session& session, vmsg::CS_CMD_ID how) {
  turn.noticeTo(session.uin, how);
  session.memory.of<Farewell>().isTold = true;
  // Who is in another scene already keeps his scene and place.
  if (session.scene != rules::kDefenceScene) return;
  session.scene = 0;
  session.place.reset();
}

}  // namespace

// --- Coming and going

void DefenceRoom::join(uint32_t uin, const Role& role) {
  // A member starts over as JOINED, even if he was here before. His score is only given its name,
  // so earlier damage stays with it.
  m_members[uin] = {.level = static_cast<uint32_t>(role.player().level())};
  m_scores[uin].name = role.player().nick();
}

bool DefenceRoom::isFull() const { return std::ssize(m_members) >= kMostPlayersSeen; }

void DefenceRoom::show(Turn& turn, uint32_t uin, vmsg::CSQueryPlayerSceneOSDInfoRsp& answer) {
  for (const auto& [id, monster] : m_monsters) {
    vmsg::CSOSDMonstersInfo& info = *answer.add_monsterosdinfos();
    info.set_monsterid(id);
    info.mutable_scenepoint()->set_xpos(monster.place.xpos());
    info.mutable_scenepoint()->set_ypos(monster.place.ypos());
    info.set_monstertype(0);  // it follows from the wave
    info.set_hp(monster.hp);
    info.set_lv(monster.level);
    info.set_channel(monster.lane);
    info.set_wave(monster.wave);
    info.set_action(vmsg::MONSTER_ACTION_WALK);
  }
  m_members[uin].stage = Stage::READY;
  // Makes the next tick send him his damage and coins, which his client does not get from here.
  m_members[uin].hasScored = m_scores[uin].damage > 0;  // he has been here before
  // The first to be ready starts the clock. This must come before tellWait, which reads the
  // deadline.
  if (!m_deadline) m_deadline = now() + kShortWait;
  tellBases(turn, {uin});
  tellWait(turn, {uin});
  tellRanking(turn, {uin});
}

void DefenceRoom::leave(Turn& turn, uint32_t uin) {
  // Erased first, or readyMembers could offer him his own monsters. They still carry his uin as
  // controller, so monsterIn finds them below.
  m_members.erase(uin);
  for (uint32_t lane = 0; lane < rules::kDefenceLanes; ++lane) {
    if (const auto monsterID = monsterIn(lane, uin)) handOver(turn, *monsterID);
  }
}

void DefenceRoom::handOver(Turn& turn, uint32_t monsterID) {
  Monster& monster = m_monsters.at(monsterID);
  // The heir is the first ready member, in order of uin, with nothing of his own in that lane; two
  // there would break the rule that monsterIn relies on.
  for (const uint32_t heir : readyMembers()) {
    if (monsterIn(monster.lane, heir)) continue;
    monster.controller = heir;
    return tellControl(turn, heir, {monsterID});
  }
  // Nobody can take it, so it is removed and reported with 0 hit points, just like a killed one.
  m_monsters.erase(monsterID);
  addHitPoints(*tell(turn, readyMembers(), kMonsterHPNews).mutable_hitmonsternotify(), monsterID,
               0);
}

std::vector<uint32_t> DefenceRoom::readyMembers(uint32_t except) const {
  std::vector<uint32_t> uins;
  for (const auto& [uin, member] : m_members) {
    if (member.stage == Stage::READY && uin != except) uins.push_back(uin);
  }
  return uins;
}

// At most one, since a client tells only the lane in which a monster has arrived.
std::optional<uint32_t> DefenceRoom::monsterIn(uint32_t lane, uint32_t controller) const {
  for (const auto& [id, monster] : m_monsters) {
    if (monster.lane == lane && monster.controller == controller) return id;
  }
  return std::nullopt;
}

// --- What members report

uint64_t DefenceRoom::hitMonsters(Turn& turn, uint32_t uin, const vmsg::CSCVZHitMonsterRqst& hits) {
  vmsg::CSCVZHitMonsterNotify news;
  uint64_t total = 0;
  for (const vmsg::CSCVZMonsterHurt& hit : hits.monsterhurt()) {
    if (news.monsterhp_size() == kMostInAReport) break;
    const auto found = m_monsters.find(hit.monsterid());
    if (found == m_monsters.end() || hit.hurt() == 0) continue;
    uint32_t& hp = found->second.hp;
    // Only what the monster still had counts: a hit of 50 on one with 30 left adds 30 to the
    // score.
    const uint32_t taken = std::min(hit.hurt(), hp);
    hp -= taken;
    total += taken;
    addHitPoints(news, hit.monsterid(), hp);
    // Last, since hp refers into the erased entry. A further hit on it in the same report finds
    // nothing and is skipped.
    if (hp == 0) m_monsters.erase(found);
  }
  if (total == 0) return 0;
  *tell(turn, readyMembers(), kMonsterHPNews).mutable_hitmonsternotify() = news;
  // Only the score and a mark are kept here; the member hears his total with the next tick,
  // however many hits come before it.
  m_scores[uin].damage += total;
  m_members[uin].hasScored = true;
  return total;
}

void DefenceRoom::relayHitPoints(Turn& turn, uint32_t uin, uint32_t hp) const {
  vmsg::CSCVZHitedNotify& news = *tell(turn, readyMembers(uin), kHeroHPNews).mutable_hitednotify();
  news.set_uin(uin);
  news.set_hp(bounded(hp));
}

void DefenceRoom::relayMonsters(Turn& turn, uint32_t uin, const vmsg::CSCVZMonsters& report) {
  vmsg::CSCVZMonsters news;
  for (const vmsg::CSCVZMonsterInfo& told : report.monsters()) {
    if (news.monsters_size() == kMostInAReport) break;
    const auto found = m_monsters.find(told.monsterid());
    // Just the controller may move a monster, so two clients cannot pull it to different places.
    if (found == m_monsters.end() || found->second.controller != uin) continue;
    if (!isOnAMap(told.pos())) continue;
    Monster& monster = found->second;
    monster.place = told.pos();
    vmsg::CSCVZMonsterInfo& info = *news.add_monsters() = told;
    // Wave and level are the room's own, whatever the client told; the rest of his entry is passed
    // on.
    info.set_wave(monster.wave);
    info.set_lv(monster.level);
  }
  if (!news.monsters().empty())
    *tell(turn, readyMembers(uin), kMonstersNews).mutable_monstersnotify() = news;
}

void DefenceRoom::reachBase(Turn& turn, uint32_t uin, uint32_t lane) {
  const auto monsterID = monsterIn(lane, uin);
  // Past this line the lane is a valid index for m_bases, because the monster got it from
  // freeLanes.
  if (!monsterID) return;
  m_monsters.erase(*monsterID);
  // The first monster to arrive in a lane takes its base down; the second one in the same lane
  // loses the defence for all.
  const bool wasDown = std::exchange(m_bases[lane], rules::BASE_DOWN) == rules::BASE_DOWN;
  tellBases(turn, readyMembers()).add_monsrerids(*monsterID);
  if (wasDown) end(turn, vmsg::CMD_DEFENCE_FAILED_NOTIFY);
}

// --- Time

void DefenceRoom::tick(Turn& turn) {
  for (auto& [uin, member] : m_members) {
    // Each member is asked once: he is ADMITTED from here until show makes him READY.
    if (member.stage != Stage::JOINED) continue;
    member.stage = Stage::ADMITTED;
    turn.noticeTo(uin, vmsg::CMD_DEFENCE_READY_NOTIFY);
  }
  tellScores(turn);
  // While nobody has been ready yet there is no deadline, and no wave is due.
  if (m_deadline) advanceWaves(turn);
}

void DefenceRoom::advanceWaves(Turn& turn) {
  const bool isDue = now() >= *m_deadline;
  if (m_wavesSent == rules::defenceWaves()) {
    // After the last wave the deadline is that of the end, which a cleared field brings at once.
    if (isDue || m_monsters.empty()) end(turn, vmsg::CMD_DEFENCE_OVER_NOTIFY);
    return;
  }
  // A wave that is due while nobody is ready is not lost: the deadline stays past, and the wave
  // goes out on the first tick with a ready member.
  if (isDue && !readyMembers().empty()) {
    sendWave(turn);
    // The count goes up after sendWave, which uses it as the wave's number from 0. The last wave
    // gets 60 seconds, the others 30.
    m_deadline = now() + (++m_wavesSent == rules::defenceWaves() ? kSecondsOfLastWave : kLongWait);
  } else if (m_monsters.empty() && *m_deadline > now() + kShortWait) {
    // With the field clear and 20 seconds left, the wait drops to 5. The condition above fails
    // from then on, so it is not put off again.
    m_deadline = now() + kShortWait;
  } else {
    return;
  }
  tellWait(turn, readyMembers());
}

uint32_t DefenceRoom::monsterLevel() const {
  uint32_t lowest = UINT32_MAX;
  for (const auto& [uin, member] : m_members) lowest = std::min(lowest, member.level);
  // Half the lowest level, whether that member is ready or not: 31 and 40 give 15, while a level
  // of 1 gives 0 and is raised to 1.
  return std::max(lowest / 2, 1u);
}

// In any order.
std::vector<uint32_t> DefenceRoom::freeLanes(uint32_t controller) const {
  std::vector<uint32_t> lanes;
  for (uint32_t lane = 0; lane < rules::kDefenceLanes; ++lane) {
    if (monsterIn(lane, controller)) continue;
    lanes.push_back(lane);
    // Swapping each new lane with a random one of those so far, or with itself, shuffles the list
    // while it grows.
    std::swap(lanes.back(), lanes[CVLib::CRandom::Index(lanes.size())]);
  }
  return lanes;
}

void DefenceRoom::sendWave(Turn& turn) {
  const uint32_t level = monsterLevel();
  const rules::DefenceMonster rows = rules::defenceMonster(level, m_wavesSent);
  // Without its rows the wave has no monsters, but advanceWaves counts it all the same.
  if (!rows.look || !rows.strength) return;
  const size_t most = rows.isBoss ? 1 : kMonstersPerMember;
  for (const uint32_t uin : readyMembers()) {
    std::vector<uint32_t> lanes = freeLanes(uin);
    // Puts the free upper lanes first, so the boss takes a lower one only when no upper one is
    // free.
    if (rows.isBoss)
      std::ranges::partition(lanes, [](uint32_t lane) { return lane >= kFirstUpperLane; });
    std::vector<uint32_t> monsterIDs;
    for (const uint32_t lane : lanes) {
      // Numbers are not used twice in a room; when the last one is given out, no more monsters
      // come.
      if (monsterIDs.size() == most || m_lastMonsterID == rules::kLastDefenceMonster) break;
      monsterIDs.push_back(++m_lastMonsterID);
      m_monsters[m_lastMonsterID] = {uin, lane, m_wavesSent, level, bounded(rows.strength->hp()),
                                     {}};
    }
    // Only after the monsters are stored, since tellControl looks them up by number.
    if (!monsterIDs.empty()) tellControl(turn, uin, monsterIDs);
  }
}

void DefenceRoom::end(Turn& turn, vmsg::CS_CMD_ID how) {
  // While the members are still there, so that damage since the last tick is told too.
  tellScores(turn);
  // The room is empty before the first farewell goes out; members without a session are just
  // dropped.
  for (const auto& [uin, member] : std::exchange(m_members, {})) {
    if (Session* const session = turn.sessionOf(uin)) sendHome(turn, *session, how);
  }
}

// --- News

void DefenceRoom::tellControl(Turn& turn, uint32_t uin,
                              const std::vector<uint32_t>& monsterIDs) const {
  vmsg::CSCVZControlNotify& news = *tell(turn, {uin}, kControlNews).mutable_controlnotify();
  for (const uint32_t id : monsterIDs) {
    const Monster& monster = m_monsters.at(id);
    vmsg::CSVZControlMonsterInfo& info = *news.add_monsters();
    info.set_monsterid(id);
    info.set_channel(monster.lane);
    info.set_wave(monster.wave);
    info.set_lv(monster.level);
  }
}

// Answers the notice itself, so that reachBase can add the monster that arrived to the same
// message.
vmsg::CSCVZDestroyBaseNotify& DefenceRoom::tellBases(Turn& turn,
                                                     const std::vector<uint32_t>& uins) const {
  vmsg::CSCVZDestroyBaseNotify& news = *tell(turn, uins, kBasesNews).mutable_destroybasenotify();
  for (const rules::BaseState base : m_bases) news.add_basehp(base);
  return news;
}

void DefenceRoom::tellWait(Turn& turn, const std::vector<uint32_t>& uins) const {
  tell(turn, uins, kWaitNews)
      .set_nextwaveremaintime(m_wavesSent < rules::defenceWaves() ? secondsUntil(*m_deadline) : 0);
}

void DefenceRoom::tellRanking(Turn& turn, const std::vector<uint32_t>& uins) const {
  std::vector<std::pair<uint32_t, Score>> best(m_scores.begin(), m_scores.end());
  // Members with equal damage stay in order of uin, as the map gave them.
  std::ranges::stable_sort(best, std::greater{},
                           [](const auto& each) { return each.second.damage; });
  best.resize(std::min(best.size(), size_t{rules::kRankedDefenders}));

  vmsg::CSCVZRankInfo& news = *tell(turn, uins, kRankingNews).mutable_rankinfonotify();
  for (const auto& [uin, score] : best) {
    vmsg::CSCVZRankData& row = *news.add_rankdatas();
    row.set_uin(uin);
    row.set_name(score.name);
    row.set_hit(score.damage);
  }
}

void DefenceRoom::tellScores(Turn& turn) {
  bool hasChanged = false;
  for (auto& [uin, member] : m_members) {
    // Reads the mark and clears it in one step. The ranking follows once for everyone, after the
    // loop, if any mark was set.
    if (!std::exchange(member.hasScored, false)) continue;
    hasChanged = true;
    const uint64_t damage = m_scores[uin].damage;
    tell(turn, {uin}, kDamageNews).set_totalcontnotify(bounded(damage));
    tell(turn, {uin}, kCoinsNews).set_mycontawardcoinnotify(bounded(damage / kDamagePerCoin));
  }
  if (hasChanged) tellRanking(turn, readyMembers());
}

// --- The way in and out

void joinDefence(Call& call) {
  DefenceRoom& room = call.memory().of<DefenceRoom>();
  if (room.isFull() || !mayJoin(call, call.role(), vmsg::ACT_GUARD))
    return sendHome(call, call.session, vmsg::CMD_DEFENCE_OVER_NOTIFY);
  // Old scores, bases, monsters and the wave count go with the old room.
  if (room.isEmpty()) room = {};
  room.join(call.session.uin, call.role());
  call.session.memory.of<Farewell>() = {};
  // From now on others may join even after hours, until tickDefence finds the room empty.
  setRunning(call, vmsg::ACT_GUARD, true);
}

void showDefence(Call& call, vmsg::CSQueryPlayerSceneOSDInfoRsp& answer) {
  if (DefenceRoom* const room = roomOf(call)) room->show(call, call.session.uin, answer);
}

void leaveDefence(Turn& turn, const Session& session) {
  turn.memory().of<DefenceRoom>().leave(turn, session.uin);
}

void payForDefence(Role& role) {
  if (!role.has_defence_damage()) return;
  // Whole coins only: 95 damage earns 9, and the rest is dropped by the clear below.
  earn(role, {coins(role.defence_damage() / kDamagePerCoin)});
  // Cleared so that a second call, by whichever way he leaves, pays nothing.
  role.clear_defence_damage();
}

DefenceRoom* roomOf(Call& call) {
  DefenceRoom& room = call.memory().of<DefenceRoom>();
  if (room.has(call.session.uin)) return &room;
  if (!call.session.memory.of<Farewell>().isTold)
    sendHome(call, call.session, vmsg::CMD_DEFENCE_OVER_NOTIFY);
  return nullptr;
}

void tickDefence(Turn& turn) {
  DefenceRoom& room = turn.memory().of<DefenceRoom>();
  if (!room.isEmpty()) room.tick(turn);
  // After the tick, which may have ended the defence and emptied the room.
  setRunning(turn, vmsg::ACT_GUARD, !room.isEmpty());
}

}  // namespace server
