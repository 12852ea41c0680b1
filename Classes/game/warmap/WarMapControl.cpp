/*
 * Stands between the server, the stored progress and the panels of the war map. Queries go out
 * through the fight proxy; an answer is first written to CLevelObj, and then the map, if open, is
 * redrawn from there. The panels stay in their on-demand holders until finalize() releases them.
 * The rules about elite chapters are worked out from the newest stage in UserObj at each call, so
 * no copy here can fall behind.
 */
#include "Classes/game/warmap/WarMapControl.h"

#include "Classes/CfgMaster/MonsterCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/basic/widget/Thing.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightProxy.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/warmap/AwardBoxTipPanel.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/game/warmap/CLevelObj.h"
#include "Classes/game/warmap/EliteWarEntryPanel.h"
#include "Classes/game/warmap/StageTexts.h"
#include "Classes/game/warmap/WarMapPanel.h"
#include "Classes/game/warmap/result/BeStrongerPanel.h"
#include "Classes/game/warmap/result/LevelUpEntryPanel.h"
#include "Classes/rules/Stages.h"

using CVLib::formatText;

// Defaulted here because the header only declares the panel classes, whose definitions are
// included above.
WarMapControl::WarMapControl() = default;
WarMapControl::~WarMapControl() = default;

// --- Panels

WarMapPanel& WarMapControl::getWarMapPanel() { return m_warMapPanel.get(); }
AwardBoxTipPanel& WarMapControl::getAwardBoxTipPanel() { return m_awardBoxTipPanel.get(); }
BeStrongerPanel& WarMapControl::getBeStrongerPanel() { return m_beStrongerPanel.get(); }
LevelUpEntryPanel& WarMapControl::getLevelUpEntryPanel() { return m_levelUpEntryPanel.get(); }

void WarMapControl::gotoEliteWar() {
  if (!getWarMapPanel().isOpen()) getWarMapPanel().openOnTab(WarMapPanel::TAB_ELITE);
}

void WarMapControl::finalize() {
  m_warMapPanel.release();
  m_awardBoxTipPanel.release();
  m_beStrongerPanel.release();
  m_levelUpEntryPanel.release();
}

void WarMapControl::refreshWarMap() { m_warMapPanel.ifOpen(&WarMapPanel::updateUI); }
void WarMapControl::closeWarMap() { m_warMapPanel.ifOpen(&BasePanel::close); }

// --- Rules

bool WarMapControl::isEliteWarOpen() const { return getMaxEliteWarChapterID() > 0; }

uint32_t WarMapControl::getMaxEliteWarChapterID() const {
  return rules::openEliteChapters(the<UserObj>().info.newestWarMapID);
}

// The type decides what the values mean: value1 is a count, a time or a monster's id, and value2
// matters for a kill count alone. WAR_WIN_KILL_COUNT with 7 and 20 gives a text with the number 20
// and the name of monster 7.
std::string WarMapControl::getWinCondText(uint32_t winType, uint32_t value1, uint32_t value2) {
  if (winType == WAR_WIN_COUNT) return formatText(TextStr(TEXT_WIN_COUNT), value1);
  if (winType == WAR_WIN_TIME)
    return formatText(TextStr(TEXT_WIN_IN_TIME), TimeEx::getTimeStr(value1, "ms"));
  // A type not handled here also reads as clearing all, and does not reach the monster table.
  if (winType != WAR_WIN_KILL_BOSS && winType != WAR_WIN_KILL_COUNT)
    return TextStr(TEXT_WIN_CLEAR_ALL);

  const auto* const monster = the<CMonsterCfgMaster>().GetMonsterCfgByID(value1);
  if (!monster) return "";
  return winType == WAR_WIN_KILL_BOSS
             ? formatText(TextStr(TEXT_WIN_KILL_BOSS), monster->monstername())
             : formatText(TextStr(TEXT_WIN_KILL_COUNT), value2, monster->monstername());
}

// --- The server

void WarMapControl::sendQueryWarMapInfoRqst() {
  const uint32_t chapter = rules::chapterReached(the<UserObj>().info.newestWarMapID);
  // The pair holds the chapter's first and last stage, so the query runs to the end of the chapter
  // reached, not just to the newest stage.
  const uint32_t lastStage = the<CWarMapCfgMaster>().GetIDXByWarID(chapter).second;
  the<CFightControl>().getFightProxy().sendQueryWarMapInfoRqst(1, lastStage);
}

void WarMapControl::doQueryRsp(const vmsg::CSWarMapQueryRsp& stages) {
  // Stored before the redraw, because the map's pages read CLevelObj.
  the<CLevelObj>().setMapInfo(stages);
  refreshWarMap();
}

void WarMapControl::sendGetStarAwardRqst(uint32_t chapter, uint32_t stars) {
  the<CFightControl>().getFightProxy().sendGetStarAwardRqst(chapter, stars);
}

void WarMapControl::doStarAwardRsp(const vmsg::CSWarmapStarAwardRsp& reply) {
  the<CLevelObj>().setStarAwards(reply);
  floatAwards(thingsOf(reply.award()));
  refreshWarMap();
}

void WarMapControl::doEliteRsp(const vmsg::CSEliteWarInfo& chapter) {
  the<CLevelObj>().setEliteWarInfo(chapter);
  refreshWarMap();
  // Redrawn on its own, since refreshWarMap() reaches the map alone.
  EliteWarEntryPanel& entry = the<CLevelControl>().getEliteWarEntryPanel();
  if (entry.isOpen()) entry.updateUI();
}
