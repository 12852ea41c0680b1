#pragma once
// The one room of the common defence: who is in it, its waves, monsters and bases. The room keeps
// the hit points; each monster is handed to one member, whose client lets it walk and tells the
// others. Members come and go as in any shared scene (City.cpp), and report by Defence.cpp.

#include <array>
#include <map>
#include <optional>

#include "Classes/rules/Defence.h"
#include "server/Call.h"

namespace server {

class DefenceRoom {
public:
  DefenceRoom() { m_bases.fill(rules::BASE_STANDS); }

  // --- Coming and going
  void join(uint32_t uin, const Role& role);
  bool isFull() const;
  bool has(uint32_t uin) const { return m_members.contains(uin); }
  // His scene is ready: he hears all from now on, and gets monsters.
  void show(Turn& turn, uint32_t uin, vmsg::CSQueryPlayerSceneOSDInfoRsp& answer);
  void leave(Turn& turn, uint32_t uin);

  // --- What members report. Monsters that are unknown, dead, another's or nowhere are skipped.
  // Answers how many hit points that has taken.
  uint64_t hitMonsters(Turn& turn, uint32_t uin, const vmsg::CSCVZHitMonsterRqst& hits);
  void relayHitPoints(Turn& turn, uint32_t uin, uint32_t hp) const;
  void relayMonsters(Turn& turn, uint32_t uin, const vmsg::CSCVZMonsters& report);
  void reachBase(Turn& turn, uint32_t uin, uint32_t lane);

  void tick(Turn& turn);
  // Then it is of no more use.
  bool isEmpty() const { return m_members.empty(); }

private:
  enum class Stage { JOINED, ADMITTED, READY };
  struct Member {
    Stage stage = Stage::JOINED;
    uint32_t level = 1;
    bool hasScored = false;  // since the last tick
  };
  struct Score {
    std::string name;
    uint64_t damage = 0;
  };
  struct Monster {
    uint32_t controller;
    uint32_t lane;
    uint32_t wave;
    uint32_t level;
    uint32_t hp;
    vmsg::CSScenePoint place;
  };

  std::vector<uint32_t> readyMembers(uint32_t except = 0) const;
  std::optional<uint32_t> monsterIn(uint32_t lane, uint32_t controller) const;
  std::vector<uint32_t> freeLanes(uint32_t controller) const;
  uint32_t monsterLevel() const;

  void advanceWaves(Turn& turn);
  void sendWave(Turn& turn);
  void handOver(Turn& turn, uint32_t monsterID);
  void end(Turn& turn, vmsg::CS_CMD_ID how);

  void tellControl(Turn& turn, uint32_t uin, const std::vector<uint32_t>& monsterIDs) const;
  vmsg::CSCVZDestroyBaseNotify& tellBases(Turn& turn, const std::vector<uint32_t>& uins) const;
  void tellWait(Turn& turn, const std::vector<uint32_t>& uins) const;
  void tellRanking(Turn& turn, const std::vector<uint32_t>& uins) const;
  void tellScores(Turn& turn);

  std::map<uint32_t, Member> m_members;
  std::map<uint32_t, Score> m_scores;  // also of those who have left
  std::map<uint32_t, Monster> m_monsters;
  std::array<rules::BaseState, rules::kDefenceLanes> m_bases;
  uint32_t m_lastMonsterID = 0;
  uint32_t m_wavesSent = 0;
  std::optional<int64_t> m_deadline;  // of the next wave or of the end, once somebody is ready
};

// --- The way in and out, for the shared scenes
void joinDefence(Call& call);
void showDefence(Call& call, vmsg::CSQueryPlayerSceneOSDInfoRsp& answer);
void leaveDefence(Turn& turn, const Session& session);
// What his damage has earned, however he has left.
void payForDefence(Role& role);

// Null for who is no member. Then he is told that the defence is over, unless he has been.
DefenceRoom* roomOf(Call& call);
void tickDefence(Turn& turn);

}  // namespace server
