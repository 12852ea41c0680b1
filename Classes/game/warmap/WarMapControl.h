#pragma once
// Keeps the war map, on which the player picks a stage, and the panels that advise him after a
// defeat. Others ask it whether the elite stages are open.

#include <string>

#include "Classes/ProtoDescCpp/CSWarMapMsg.pb.h"
#include "Classes/basic/tool/OnDemand.h"

class AwardBoxTipPanel;
class BeStrongerPanel;
class LevelUpEntryPanel;
class WarMapPanel;

class WarMapControl {
public:
  WarMapControl();
  ~WarMapControl();

  // --- Panels
  WarMapPanel& getWarMapPanel();
  AwardBoxTipPanel& getAwardBoxTipPanel();
  BeStrongerPanel& getBeStrongerPanel();
  LevelUpEntryPanel& getLevelUpEntryPanel();
  // Opens the map on its elite tab, unless it is open already.
  void gotoEliteWar();
  // Lets go of all four.
  void finalize();
  // These two do nothing while the map is closed.
  void refreshWarMap();
  void closeWarMap();

  // --- Rules
  bool isEliteWarOpen() const;
  uint32_t getMaxEliteWarChapterID() const;
  // Empty when it names a monster that no table has.
  static std::string getWinCondText(uint32_t winType, uint32_t value1, uint32_t value2);

  // --- The stages last entered: the map opens again at their chapters. 0 is none.
  void setWarMapID(uint32_t stage) { m_warMapID = stage; }
  uint32_t getWarMapID() const { return m_warMapID; }
  void setEliteWarMapID(uint32_t stage) { m_eliteWarMapID = stage; }
  uint32_t getEliteWarMapID() const { return m_eliteWarMapID; }

  // The player lacked the stamina for a stage, and wanted to buy some.
  void setEnterWarManualNotEnough(bool wasShort) { m_isManualNotEnough = wasShort; }
  bool isEnterWarManualNotEnough() const { return m_isManualNotEnough; }

  // --- The server
  void sendQueryWarMapInfoRqst();
  void doQueryRsp(const vmsg::CSWarMapQueryRsp& stages);
  void sendGetStarAwardRqst(uint32_t chapter, uint32_t stars);
  void doStarAwardRsp(const vmsg::CSWarmapStarAwardRsp& reply);
  void doEliteRsp(const vmsg::CSEliteWarInfo& chapter);

private:
  OnDemand<WarMapPanel> m_warMapPanel;
  OnDemand<AwardBoxTipPanel> m_awardBoxTipPanel;
  OnDemand<BeStrongerPanel> m_beStrongerPanel;
  OnDemand<LevelUpEntryPanel> m_levelUpEntryPanel;
  uint32_t m_warMapID = 0;
  uint32_t m_eliteWarMapID = 0;
  bool m_isManualNotEnough = false;
};
