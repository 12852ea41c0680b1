#pragma once
// The record of the fight that is being fought, or was fought last. Whoever opens a fight sets its
// kind, the scene writes how it went, the server's answer adds the awards, and the result panels
// read it all.
//
//   the<CFightObj>().setFightType(FightType::STAGE);

#include <cstdint>
#include <vector>

#include "Classes/ProtoDescCpp/CSWarMapMsg.pb.h"

enum class FightType : uint32_t {
  LESSON = 0,
  LESSON_MAP = 1,
  STAGE = 2,
  ENDLESS = 3,
  TOWER = 4,
  ELITE_STAGE = 5,
  DAILY_INSTANCE = 6,
  GUILD_THIEVES = 7,
  GUILD_CLEAN_UP = 8,
  DEFENCE = 9,
};

class CFightObj {
public:
  // --- Before the fight
  FightType getFightType() const { return m_fightType; }
  void setFightType(FightType type) { m_fightType = type; }
  uint32_t getFightMapID() const { return m_mapID; }
  // Also begins a new report.
  void setFightMapID(uint32_t stage);
  void resetCost() { m_reliveCost = m_fillBulletCost = 0; }

  // --- During the fight
  uint32_t getEp() const { return m_ep; }
  void setEp(uint32_t ep) { m_ep = ep; }
  // The gold that the next one costs; 0 until the server has named a price.
  uint32_t getReliveCost() const { return m_reliveCost; }
  void setReliveCost(uint32_t gold) { m_reliveCost = gold; }
  uint32_t getFillBulletCost() const { return m_fillBulletCost; }
  void setFillBulletCost(uint32_t gold) { m_fillBulletCost = gold; }
  // The seconds of fire that were left in the weapon when it was taken up.
  float getCurBulletVal() const { return m_curBulletVal; }
  void setCurBulletVal(float seconds) { m_curBulletVal = seconds; }
  // The report that goes to the server at the end of a stage.
  vmsg::CSWarMapEndRqst& getCheckInfo() { return m_checkInfo; }
  // One for each hidden award of the stage: 1 when its condition was met, else 0.
  void setWarHideCondition(const std::vector<uint32_t>& conditions);

  // --- How it went
  uint32_t getScore() const { return m_score; }  // the stars of a stage, or a mode's points
  void setScore(uint32_t score) { m_score = score; }
  uint32_t getTotalTime() const { return m_totalTime; }
  void setTotalTime(uint32_t seconds) { m_totalTime = seconds; }
  uint32_t getMaxKill() const { return m_maxKill; }  // the most kills in a row
  void setMaxKill(uint32_t kills) { m_maxKill = kills; }
  uint32_t getMark() const { return m_mark; }  // the points that the result of a stage shows
  void setMark(uint32_t points) { m_mark = points; }
  uint32_t getScorePercent() const { return m_scorePercent; }
  void setScorePercent(uint32_t percent) { m_scorePercent = percent; }
  bool getIsForceQuit() const { return m_isForceQuit; }  // the player gave up
  void setIsForceQuit(bool gaveUp) { m_isForceQuit = gaveUp; }

  // --- After the fight
  const vmsg::CSWarMapEndRsp& getAwardInfo() const { return m_awardInfo; }
  void setAwardInfo(const vmsg::CSWarMapEndRsp& awards) { m_awardInfo = awards; }
  void setDailyEndInfo(const vmsg::CSDailyInstancePassRsp& reply);
  void setEliteEndInfo(const vmsg::CSEndEliteWarMapRsp& reply);

private:
  void resetCheckInfo();

  FightType m_fightType = FightType::LESSON;
  uint32_t m_mapID = 0;
  uint32_t m_ep = 0;
  uint32_t m_reliveCost = 0;
  uint32_t m_fillBulletCost = 0;
  float m_curBulletVal = 0;
  vmsg::CSWarMapEndRqst m_checkInfo;
  uint32_t m_score = 0;
  uint32_t m_totalTime = 0;
  uint32_t m_maxKill = 0;
  uint32_t m_mark = 0;
  uint32_t m_scorePercent = 0;
  bool m_isForceQuit = false;
  vmsg::CSWarMapEndRsp m_awardInfo;
};
