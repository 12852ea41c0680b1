/*
 * Plays a stage section by section. When a section is cleared, m_walk leads the hero to the next
 * one, whose monsters then begin; time running out at any point loses the fight. Kills are counted
 * during play in CFightObj's check info, the record that a normal stage sends to the server. A win
 * sets m_stars before handleGameOver(), which stores the results and then calls report(). A loss
 * takes the same way with m_stars still 0.
 */
#include "Classes/game/fight/CFightMapScene.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/dailyinstance/DailyInstanceControl.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/fight/scene/TheOne.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/CMainHero.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/game/warmap/CLevelObj.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

constexpr Point kCompanionStart{300, 100};
constexpr uint32_t kCompanionSkill = 2;  // in place of his own evolution skill
constexpr float kSecondsBeforeGoTip = 3;

// Null when the player has come alone.
const vmsg::CSPlayerDetailInfo* companion() {
  const CLevelObj& level = the<CLevelObj>();
  const bool mayBringOne = the<CFightObj>().getFightType() == FightType::STAGE;
  // Only a fight of type STAGE allows a companion, so friend details left in CLevelObj are ignored
  // in the other types.
  return mayBringOne && level.getIsHasFriend() ? &level.getFriendDetailInfo() : nullptr;
}

void countForServer(uint32_t monsterID, uint32_t bossID) {
  vmsg::CSWarMapEndRqst& check = the<CFightObj>().getCheckInfo();
  // The boss ID was reset to 0 with the record and is filled in only when the boss is killed.
  if (monsterID == bossID) check.set_bossid(bossID);
  for (vmsg::CSKillMonsterInfo& kills : *check.mutable_monsterinfos()) {
    // Raises only entries that CFightObj prepared for this stage. With a list holding monster 7 at
    // 0, killing a 7 makes it 1, while killing a 9 changes nothing.
    if (kills.monsterid() == monsterID) return kills.set_monstercnt(kills.monstercnt() + 1);
  }
}

}  // namespace

CFightMapScene::~CFightMapScene() {
  log("[trace]=====destroy scene:%s=====", "CFightMapScene");
  the<CLevelControl>().releasePanel();
}

// --- Building

void CFightMapScene::loadHeroRes() {
  CBaseFightScene::loadHeroRes();
  if (!companion()) return;
  loader().loadHeroResByShowID(companion()->showid(), companion()->weapon().cfgid());
  // Must be the same skill that initFriend() gives him, or his files would not be loaded.
  loader().loadSkillRes(kCompanionSkill);
}

void CFightMapScene::initMap() {
  CBaseFightScene::initMap();
  const CFightObj& fight = the<CFightObj>();
  // CFightObj must hold the type and the map ID before the scene is built, since the rules are
  // chosen by them here.
  playBy(fight.getFightType(), fight.getFightMapID());
}

void CFightMapScene::initMonster() {
  initFriend();
  beginStage();
}

void CFightMapScene::initFriend() {
  if (!companion()) return;
  CQStageEntityObj record;
  record.setInfoByDetaiInfo(*companion(), ROLE_PARTY_PLAYER);
  // Set after the record is filled from his details, so that this skill replaces his own.
  record.EvolutionSkillID = kCompanionSkill;
  CMainHero* const helper = roster().addHero(record, kCompanionStart);
  if (!helper) {
    // Without a helper the fight goes on with the hero alone.
    return log("[error]CBaseFightScene::initFriend, get hero res name fail! cfg id %u",
               record.ShowID);
  }

  helper->mind.AIType = AI_PROTECTOR;
  helper->setIsControlledByAI(true);
  helper->setEP(helper->getMaxEP());  // he has come to help
  helper->figure().showBar(true);
  // His death only takes him off the map. The offer of a revival hangs on the hero's own listener.
  helper->AddEventListener(CMainHero::HERO_KILLED_EVENT,
                           {this, [this, helper] { roster().remove(*helper); }});
}

void CFightMapScene::onEntered() {
  CBaseFightScene::onEntered();
  startFight();
}

// --- Running

void CFightMapScene::handlePassLogic() {
  // Time is judged first, even during a walk. It counts as a defeat and not as giving up, so the
  // fail panel can follow.
  if (rules().isTimeUp(fightTime())) return doHeroDieFail();
  checkShowGoTip();
  if (m_walk.isWalking()) return m_walk.checkArrivedEdge();
  if (section().monstersLeft() > 0) return;
  // The last kill wins; this is for a last section in which nobody could be killed.
  if (isLastStage()) return win(nullptr);
  checkNextStage();
}

void CFightMapScene::checkShowGoTip() {
  // Called on every judged frame, so the tip also disappears by itself. At 2.5 seconds it is still
  // hidden, even with monsters ahead.
  hud().signs().showGoTip(areMonstersAhead() && fightTime() >= kSecondsBeforeGoTip);
}

void CFightMapScene::checkNextStage() {
  // Waits while a great skill is on or the hero is dead. Nothing is lost by returning, as
  // handlePassLogic() asks again in the next frame.
  if (theOne().isOn() || getMainHero().checkIsDied()) return;
  m_walk.walkToNextStage({this, [this] {
                            // The last section never gets here, because handlePassLogic() wins
                            // there instead. So the index plus one always names an existing
                            // section.
                            m_walk.nextStage({this, [this] { enterStage(currentStage() + 1); }},
                                             {this, &CFightMapScene::beginStage});
                          }});
}

void CFightMapScene::handleHeroKillValueChange(CEnemy& monster) {
  SectionFightScene::handleHeroKillValueChange(monster);
  countForServer(idOf(monster), rules().bossID);
}

// --- Ending

void CFightMapScene::handleSuccessLogic() {
  // The stars must be set before handleGameOver(), which copies them into the results and reports
  // them.
  m_stars = rules().starsFor(fightTime());
  the<CFightObj>().setIsForceQuit(false);
  roster().clearAllMonsters();
  handleGameOver();
}

void CFightMapScene::handleGameOver() {
  // The base stops the fight first, so the clock and the tally are final when they are copied
  // below.
  CBaseFightScene::handleGameOver();
  m_walk.removeStageTip();  // time may run out during the walk
  getMainHero().Idle();
  CFightObj& fight = the<CFightObj>();
  fight.setScore(m_stars);
  // The fraction is cut off: 61.9 seconds are stored as 61.
  fight.setTotalTime(static_cast<uint32_t>(fightTime()));
  fight.setMaxKill(tally().maxCombo);
  fight.setMark(0);  // only the stars count
  fight.setScorePercent(0);
  fight.getCheckInfo().set_evolutionusecnt(tally().evolutionUses);
  fight.getCheckInfo().set_score(m_stars);
  report();
}

void CFightMapScene::report() {
  CFightObj& fight = the<CFightObj>();
  CFightProxy& proxy = the<CFightControl>().getFightProxy();
  if (fight.getFightType() == FightType::DAILY_INSTANCE) return doDailyInstanceOver();

  if (fight.getFightType() == FightType::ELITE_STAGE) {
    proxy.sendEndEliteWarMapRqst(fight.getFightMapID(), tally().evolutionUses, m_stars);
  } else {
    // Must come before the request, because it writes the conditions into the check info that is
    // sent.
    doNormalWarHideAward();
    proxy.sendWarMapEndRqst(fight.getCheckInfo());
  }
  // The sign stays until the answer arrives, when CFightControl closes it.
  BasePanel::showLoading();
}

void CFightMapScene::doNormalWarHideAward() {
  CFightObj& fight = the<CFightObj>();
  const auto* const row = the<CWarMapCfgMaster>().GetWarMapCfgByID(fight.getFightMapID());
  // With a companion, or without a row for the stage, no conditions are sent.
  if (!row || companion()) return;

  const CMainHero& hero = getMainHero();
  // At least 1, so the division below is defined. With 50 of 200 hit points the outcome holds
  // 0.25.
  const auto maxHP = static_cast<double>(std::max<uint64_t>(hero.getMaxHP(), 1));
  const StageOutcome outcome{static_cast<double>(hero.getHP()) / maxHP, fightTime(), tally()};
  std::vector<uint32_t> conditions;
  for (const vo::HidenAward& award : row->hidenawards())
    conditions.push_back(IsAchieveHideAward(award.wintype(), award.wincondition(), outcome));
  // One entry for each hidden award, in the order of the row, whether it was achieved or not.
  fight.setWarHideCondition(conditions);
}

// The server hears of a daily instance only when it is won. Who gives up gets no advice.
void CFightMapScene::doDailyInstanceOver() {
  if (m_stars == 0 && the<CFightObj>().getIsForceQuit()) return the<CityControl>().returnToCity();
  // Goes directly to the end screen: the score of 0 stored above makes it show a loss without an
  // answer from the server.
  if (m_stars == 0) return the<CFightControl>().doDailyFightEnd();
  BasePanel::showLoading();
  the<DailyInstanceControl>().doWarWin();
}
