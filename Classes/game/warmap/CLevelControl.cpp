/*
 * Brings the player into a stage through a chain of server round trips. The enter methods check
 * the map and note the stage and the kind of fight, the start methods send the request once the
 * hero's values are there, and the doStart handlers look up the admitted stage and change the
 * scene. The stage id waits in CLevelObj and the fight type in CFightObj between these steps, so
 * both must be set before anything is sent. Replies are stored in CLevelObj first, and the panels
 * then read them from there.
 */
#include "Classes/game/warmap/CLevelControl.h"

#include "Classes/CfgMaster/EliteWarMapCfgMaster.h"
#include "Classes/CfgMaster/MapCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/basic/map/LevelMap.h"
#include "Classes/basic/map/Scenery.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/CityProxy.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/CFightProxy.h"
#include "Classes/game/fight/hud/CBuyMedicalPanel.h"
#include "Classes/game/fight/hud/CFillBulletPanel.h"
#include "Classes/game/fight/hud/CPausePanel.h"
#include "Classes/game/fight/hud/CRelivePanel.h"
#include "Classes/game/warmap/CLevelEnterPanel.h"
#include "Classes/game/warmap/CLevelObj.h"
#include "Classes/game/warmap/EliteWarEntryPanel.h"
#include "Classes/game/warmap/FriendHelpPanel.h"
#include "Classes/game/warmap/StageTexts.h"
#include "Classes/game/warmap/WarMapControl.h"
#include "Classes/game/warmap/result/CFailPanel.h"
#include "Classes/game/warmap/result/CResultPanel.h"
#include "Classes/game/warmap/result/SweepPanels.h"

namespace {

CFightProxy& proxy() { return the<CFightControl>().getFightProxy(); }

// No change of scene follows here, so the loading cover that the way in put up has to come down.
void dropUnknownStage(uint32_t stage) {
  eng::log("[error]CLevelControl, admitted to stage %u, which no table has", stage);
  BasePanel::closeLoading();
}

// A stage without one tells the player so. Asked before the way in is paid, since the server gives
// nothing back.
template <class StageRow>
bool requireMap(const StageRow* stage) {
  // A stage without a row, a map id without a row, a file that cannot be read and a grid without
  // cells all end in the same message.
  const auto* const row = stage ? the<CMapCfgMaster>().GetMapCfgByID(stage->mapid()) : nullptr;
  const auto map = row ? LevelMap::read(MapRes::of(*row).CfgFileName) : std::nullopt;
  if (map && map->GridW > 0 && map->GridH > 0) return true;
  SceneManager::tellThatWayIsBlocked();
  return false;
}

}  // namespace

// Defaulted here and not in the header, which only forward-declares the panels: here their types
// are complete, as making and destroying their holders can require.
CLevelControl::CLevelControl() = default;
CLevelControl::~CLevelControl() = default;

// --- Panels

CLevelEnterPanel& CLevelControl::getEnterPanel() { return m_enterPanel.get(); }
EliteWarEntryPanel& CLevelControl::getEliteWarEntryPanel() { return m_eliteEntryPanel.get(); }
FriendHelpPanel& CLevelControl::getFriendHelpPanel() { return m_friendHelpPanel.get(); }
CSweepInfoPanel& CLevelControl::getSweepInfoPanel() { return m_sweepInfoPanel.get(); }
WarSweepInfoPanel& CLevelControl::getWarSweepInfoPanel() { return m_eliteSweepInfoPanel.get(); }
CPausePanel& CLevelControl::getPausePanel() { return m_pausePanel.get(); }
CRelivePanel& CLevelControl::getRelivePanel() { return m_relivePanel.get(); }
CFillBulletPanel& CLevelControl::getFillBulletPanel() { return m_fillBulletPanel.get(); }
CBuyMedicalPanel& CLevelControl::getBuyMedicalPanel() { return m_buyMedicalPanel.get(); }
CResultPanel& CLevelControl::getResultPanel() { return m_resultPanel.get(); }
CFailPanel& CLevelControl::getFailPanel() { return m_failPanel.get(); }

void CLevelControl::releasePanel() {
  eng::log("[trace]CLevelControl::releasePanel");
  m_resultPanel.release();
  m_failPanel.release();
}

// An unknown stage and a win condition that yields no text both fall back to the clear-all text,
// so the goal is not left blank.
std::string CLevelControl::getWinTypeStr(uint32_t stage) const {
  const auto* const row = the<CWarMapCfgMaster>().GetWarMapCfgByID(stage);
  const std::string text =
      row ? WarMapControl::getWinCondText(row->wintype(), row->winvalue1(), row->winvalue2()) : "";
  return text.empty() ? TextStr(TEXT_WIN_CLEAR_ALL) : text;
}

// --- The way in

void CLevelControl::enterStage(uint32_t stage, uint32_t friendUin) {
  // Refused before anything is stored: a blocked stage leaves the noted id, companion and fight
  // type as they were.
  if (!requireMap(the<CWarMapCfgMaster>().GetWarMapCfgByID(stage))) return;
  the<CLevelObj>().setEnterLevelID(stage);
  the<CLevelObj>().setIsHasFriend(false);  // until the server has sent him
  the<CFightObj>().setFightType(FightType::STAGE);
  // Both branches lead to the query for the player's fight values. With a friend it waits until
  // doInviteFriendFightRsp has his details; alone it goes out at once.
  if (friendUin)
    proxy().sendInviteFriendFightRqst(friendUin);
  else
    proxy().sendQueryPlayerFightInfo();
  BasePanel::showLoading();
}

void CLevelControl::enterEliteStage(uint32_t stage) {
  if (!requireMap(the<EliteWarMapCfgMaster>().getEliteWarMapCfg(stage))) return;
  the<CLevelObj>().setEnterLevelID(stage);
  the<CFightControl>().beginFight(FightType::ELITE_STAGE);
  BasePanel::showLoading();
}

// Storing the details also sets the has-friend flag that enterStage cleared. Then the query that
// enterStage held back is sent.
void CLevelControl::doInviteFriendFightRsp(const vmsg::CSInviteFriendFightRsp& reply) {
  the<CLevelObj>().setFriendDetailInfo(reply.friendfightinfo());
  proxy().sendQueryPlayerFightInfo();
}

// Takes no stage, so enterStage must have run before: the id is the one it left in CLevelObj.
void CLevelControl::startStage() {
  const uint32_t stage = the<CLevelObj>().getEnterLevelID();
  proxy().sendWarMapStartRqst(stage);
  the<WarMapControl>().setWarMapID(stage);
}

// Reads the same CLevelObj field as startStage, but the id now means a row of the elite table. The
// start method called must therefore match the enter method that set it.
void CLevelControl::startEliteStage() {
  const uint32_t stage = the<CLevelObj>().getEnterLevelID();
  proxy().sendStartEliteWarMapRqst(stage);
  the<WarMapControl>().setEliteWarMapID(stage);
}

void CLevelControl::doStartRsp(const vmsg::CSWarMapStartRsp& admitted) {
  const auto* const row = the<CWarMapCfgMaster>().GetWarMapCfgByID(admitted.warmapid());
  if (!row) return dropUnknownStage(admitted.warmapid());
  the<CityControl>().getProxy().stopOSD();
  // If another kind of fight has been chosen since the request, this reply neither sets the fight
  // map nor changes the scene.
  if (the<CFightObj>().getFightType() != FightType::STAGE) return;
  // After a win CLevelObj::updateNewWarMapId reads this id to tell which stage was won.
  the<CFightObj>().setFightMapID(row->id());
  // The scene goes by the id of the map, not by that of the stage.
  leaveForStage(row->mapid());
}

void CLevelControl::doStartEliteRsp(const vmsg::CSStartEliteWarMapRsp& admitted) {
  const auto* const row = the<EliteWarMapCfgMaster>().getEliteWarMapCfg(admitted.elitewarmapid());
  if (!row) return dropUnknownStage(admitted.elitewarmapid());
  // enterEliteStage does not touch this flag, so one left over from a normal stage with a friend
  // is cleared here.
  the<CLevelObj>().setIsHasFriend(false);
  the<CFightObj>().setFightMapID(row->id());
  if (the<CFightObj>().getFightType() != FightType::ELITE_STAGE) return;
  leaveForStage(row->mapid());
}

// Shared by both kinds of stage, so it closes whichever entry panel led here. The panels and the
// war map go before the new scene is entered.
void CLevelControl::leaveForStage(unsigned sceneID) {
  BasePanel::closeLoading();
  m_enterPanel.ifOpen(&BasePanel::close);
  m_eliteEntryPanel.ifOpen(&BasePanel::close);
  m_friendHelpPanel.ifOpen(&BasePanel::close);
  the<WarMapControl>().closeWarMap();
  SceneManager::sharedSceneManager().enterScene(sceneID);
}

// --- Sweeps

void CLevelControl::sweep(uint32_t stage, uint32_t rounds) {
  // CLevelObj::setSweepInfo later books these rounds as fights used: sweep(12, 5) adds 5 to the
  // used fights of stage 12 once the reply is in.
  the<CLevelObj>().setSweepLevelID(stage);
  the<CLevelObj>().setSweepNum(rounds);
  proxy().sendSweepWarRqst(stage, rounds);
  // Opened before the reply, which fills it through doSweepRsp; doSweepRefused closes it again.
  getSweepInfoPanel().open();
}

void CLevelControl::doSweepRsp(const vmsg::CSSweepWarRsp& sweep) {
  // Has to come first: it also replaces the bag and books the fights, and the entry panel shows
  // both the sweep cards and the fights left.
  the<CLevelObj>().setSweepInfo(sweep);
  m_sweepInfoPanel.ifOpen(&CSweepInfoPanel::updateUI);
  m_enterPanel.ifOpen(&CLevelEnterPanel::updateUI);
}

void CLevelControl::doSweepRefused() { m_sweepInfoPanel.ifOpen(&BasePanel::close); }

void CLevelControl::doSweepEliteRsp(const vmsg::CSSweepEliteWarRsp& sweep) {
  the<CLevelObj>().setEliteSweepInfo(sweep);
  the<WarMapControl>().doEliteRsp(sweep.info());
  // Only an error without awards stops here. An error that still brought two awards goes on to the
  // panel, so that the player sees what he got.
  if (sweep.errorno() > 0 && sweep.awardlist().empty())
    return the<CommonDialog>().show(TextStr(TEXT_BAG_FULL));
  // A normal sweep opens its panel on sending; this one opens only now, when the results are
  // stored.
  getWarSweepInfoPanel().open();
  getWarSweepInfoPanel().updateUI();
}

// --- News for the panels that are open

void CLevelControl::doBuyFightCntRsp(const vmsg::CSBuyInstanceRsp& bought) {
  // The new counts must be stored before the panel is redrawn, since it reads them from CLevelObj.
  the<CLevelObj>().doBuyFightCntRsp(bought);
  m_enterPanel.ifOpen(&CLevelEnterPanel::updateUI);
}

void CLevelControl::doQueryBagRsp() {
  // The entry panel has been waiting under a loading cover since it asked for the bag, so it gets
  // its own callback, which lifts the cover and then redraws.
  m_enterPanel.ifOpen(&CLevelEnterPanel::updateInfoCallBack);
  m_relivePanel.ifOpen(&CRelivePanel::updateUI);
  m_fillBulletPanel.ifOpen(&CFillBulletPanel::updateUI);
}

void CLevelControl::doReliveRsp() { m_relivePanel.ifOpen(&CRelivePanel::doReliveDone); }

void CLevelControl::doBuyItemRsp() {
  m_buyMedicalPanel.ifOpen(&CBuyMedicalPanel::doBuyMedicalDone);
}

// Answers the query that CLevelEnterPanel::fightTogether sends right after opening the companion
// panel.
void CLevelControl::doQueryFriendLstRsp() { m_friendHelpPanel.ifOpen(&FriendHelpPanel::updateUI); }
