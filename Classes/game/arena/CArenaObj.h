#pragma once
// What the client knows of the arena: the server's last answers, and whom the player fights.
// CArenaControl fills it; the panels and the fight read it.

#include <cstdint>
#include <optional>
#include <string>

#include "Classes/ProtoDescCpp/CSArenaMsg.pb.h"
#include "Classes/ProtoDescCpp/CSRankMsg.pb.h"

class CArenaObj {
public:
  // --- The level of a score, from 1, and its name
  static uint32_t levelOf(uint64_t score);
  static std::string levelNameOf(uint64_t score);

  // --- The player's own state
  void setArenaInfo(const vmsg::CSArenaQueryRsp& state) { m_state = state; }
  void doGetAwardInfo() { m_state.set_ishavetodayaward(0); }
  void setBuyNumInfo(const vmsg::CSArenaBuyNumRsp& counts);
  const vmsg::CSArenaQueryRsp& state() const { return m_state; }
  bool isReceived() const { return m_state.has_score(); }
  uint32_t level() const { return levelOf(m_state.score()); }
  uint32_t fightsLeft() const;
  uint32_t nextMatchCost() const;  // in coins

  // --- Lists
  void setRecordInfo(const vmsg::CSArenaQueryRecordRsp& records) { m_records = records; }
  const auto& records() const { return m_records.recordlst(); }  // the oldest first
  void setStoreInfo(const vmsg::CSArenaStroeInfo& store);
  const vmsg::CSArenaStroeInfo& store() const { return m_store; }
  // The player's place in the ranking of his level, from 0.
  std::optional<int> getMyRank() const { return m_myRank; }
  void setMyRank(int rank) { m_myRank = rank; }

  // --- The fight. The very first one is against a made-up hero, whoever the server has found.
  void setFindInfo(const vmsg::CSArenaFindOpponentRsp& found);
  const vmsg::CSArenaFindOpponentRsp& found() const { return m_found; }
  // In place of the one who was found: the attacker of that record.
  void setFightBack(const vmsg::CSArenaOneRecord& record);
  void setFightStartInfo(const vmsg::CSArenaStartFightRsp& fighters);
  uint64_t getOpponentUin() const { return m_opponentUin; }
  const vmsg::CSPlayerDetailInfo& opponentDetail() const { return m_opponentDetail; }
  // The time of the record that is fought back; 0 in an ordinary fight.
  uint32_t fightBackTime() const { return m_fightBackTime; }
  bool getIsMyWin() const { return m_isMyWin; }
  void setIsMyWin(bool isWon) { m_isMyWin = isWon; }

private:
  static vmsg::CSPlayerDetailInfo genRandOpDetailInfo();

  vmsg::CSArenaQueryRsp m_state;
  vmsg::CSArenaQueryRecordRsp m_records;
  vmsg::CSArenaStroeInfo m_store;
  std::optional<int> m_myRank;
  vmsg::CSArenaFindOpponentRsp m_found;
  vmsg::CSPlayerDetailInfo m_opponentDetail;
  uint64_t m_opponentUin = 0;
  uint32_t m_fightBackTime = 0;
  bool m_isMyWin = false;
};
