#pragma once
// What the server told about the player's stages, and which stage is being entered with whom. Each
// reply stays until the next of its kind.

#include "Classes/ProtoDescCpp/CSPlayerMsg.pb.h"
#include "Classes/ProtoDescCpp/CSWarMapMsg.pb.h"

class CLevelObj {
public:
  // --- Normal stages
  void setMapInfo(const vmsg::CSWarMapQueryRsp& info);
  const vmsg::CSWarMapQueryRsp& getMapInfo() const { return m_mapInfo; }
  // Null for a stage that the server has not told about.
  const vmsg::CSWarMapInfo* getStageInfo(uint32_t stage) const;
  uint32_t getStars(uint32_t stage) const;
  uint32_t getFightsLeft(uint32_t stage) const;
  void updateMapInfoByLvID(uint32_t stage, uint32_t fightsUsed);
  void doBuyFightCntRsp(const vmsg::CSBuyInstanceRsp& bought);
  // The stage just fought was won.
  void updateNewWarMapId();

  // --- A chapter's stars. A box is known by the stars that open it; 0 is none.
  struct StarBoxes {
    uint32_t stars = 0;
    uint32_t claimable = 0;
    uint32_t next = 0;
  };
  StarBoxes getStarBoxes(uint32_t chapter) const;
  void setStarAwards(const vmsg::CSWarmapStarAwardRsp& reply);

  // --- The elite chapter that was last asked for
  void setEliteWarInfo(const vmsg::CSEliteWarInfo& info) { m_eliteWarInfo = info; }
  const vmsg::CSEliteWarInfo& getEliteWarInfo() const { return m_eliteWarInfo; }

  // --- The stage being entered, normal or elite
  void setEnterLevelID(uint32_t stage) { m_enterLevelID = stage; }
  uint32_t getEnterLevelID() const { return m_enterLevelID; }
  void setFriendDetailInfo(const vmsg::CSPlayerDetailInfo& companion);
  void resetFriendDetailInfo() { m_friendDetail.Clear(); }
  const vmsg::CSPlayerDetailInfo& getFriendDetailInfo() const { return m_friendDetail; }
  void setIsHasFriend(bool hasFriend) { m_hasFriend = hasFriend; }
  bool getIsHasFriend() const { return m_hasFriend; }

  // --- Sweeps. Stage and rounds are set when one is sent: the reply tells neither.
  void setSweepLevelID(uint32_t stage) { m_sweepLevelID = stage; }
  uint32_t getSweepLevelID() const { return m_sweepLevelID; }
  void setSweepNum(uint32_t rounds) { m_sweepNum = rounds; }
  void setSweepInfo(const vmsg::CSSweepWarRsp& sweep);
  const vmsg::CSSweepWarRsp& getSweepInfo() const { return m_sweepInfo; }
  void setEliteSweepInfo(const vmsg::CSSweepEliteWarRsp& sweep) { m_eliteSweepInfo = sweep; }
  const vmsg::CSSweepEliteWarRsp& getEliteSweepInfo() const { return m_eliteSweepInfo; }

private:
  vmsg::CSWarMapInfo* stageInfo(uint32_t stage);

  vmsg::CSWarMapQueryRsp m_mapInfo;
  vmsg::CSEliteWarInfo m_eliteWarInfo;

  uint32_t m_enterLevelID = 1;
  vmsg::CSPlayerDetailInfo m_friendDetail;
  bool m_hasFriend = false;

  uint32_t m_sweepLevelID = 0;
  uint32_t m_sweepNum = 0;
  vmsg::CSSweepWarRsp m_sweepInfo;
  vmsg::CSSweepEliteWarRsp m_eliteSweepInfo;
};
