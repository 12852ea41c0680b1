/*
 * Runs the common defence from entering the room to the return to the city. The scene opens under
 * a cover and announces itself; when the room is ready the cover goes and the other players are
 * asked for. hear() then hands the server's news to the monsters, players, bases and side panels,
 * while update() moves the fight and reports the own hero's health. The same cover returns while
 * the hero is down. After end() news is ignored, and update() only waits for the last dialog to
 * close.
 */
#include "Classes/game/guardact/GuardActScene.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CVZMonsterWaveCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/CityProxy.h"
#include "Classes/game/dailyact/DailyActControl.h"
#include "Classes/game/fight/hud/CFightHeroHeadUI.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/MonsterRows.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/fight/scene/Supplies.h"
#include "Classes/game/fight/scene/TheOne.h"
#include "Classes/game/guardact/CGuardActPrizeUI.h"
#include "Classes/game/guardact/CGuardActRankUI.h"
#include "Classes/game/guardact/CReviveLayer.h"
#include "Classes/game/guardact/DummyEnemy.h"
#include "Classes/game/guardact/GuardHeroControl.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/app/Notifications.h"
#include "engine/app/View.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

enum Texts { TEXT_DEFENCE_OVER = 105, TEXT_BASE_FALLEN = 106, TEXT_LEAVE_DEFENCE = 1705 };

constexpr Point kRevivePoint{300, 200};
constexpr int kSecondsToRevive = 5;
// Counted in calls of update(), so the time between two checks depends on the frame rate.
constexpr int kFramesPerHPCheck = 61;
constexpr int kCoverZ = 10;
constexpr float kRankingMargin = 20;

CityProxy& sharedScene() { return the<CityControl>().getProxy(); }

}  // namespace

GuardActScene* GuardActScene::running() {
  return dynamic_cast<GuardActScene*>(BaseScene::running());
}

GuardActScene::GuardActScene() = default;
GuardActScene::~GuardActScene() = default;

// --- Building

void GuardActScene::loadMonsterRes() {
  // Loads the looks of all waves beforehand; a wave whose look is missing from the table is
  // skipped. Level 1 is passed just to get a row for the loader.
  for (const vo::CVZMonsterWaveCfg& wave : the<CVZMonsterWaveCfgMaster>().rows()) {
    const auto* const look =
        the<CMonsterShowCfgMaster>().GetMonsterShowCfgByShowID(wave.monsteravatar());
    if (!look) continue;
    log("[trace]GuardActScene::loadMonsterRes,load wave %u's avatar %s", wave.wave(),
        look->avatar().c_str());
    loader().loadMonsterResByCfg(monsterLookOf(*look, 1));
  }
  loader().loadFigure("monster", GuardBases::kFigure);
}

Ref<HeroControl> GuardActScene::makeControl() { return make<GuardHeroControl>(*this); }

void GuardActScene::initMap() {
  CBaseFightScene::initMap();
  playOnFirst(getMap().ScreenW);
}

void GuardActScene::initMapUI() {
  CBaseFightScene::initMapUI();
  hud().removeMedicine();
  hud().changeWeaponButton().setEnabled(false);  // the weapon bar stays
  const Rect screen = view().visibleRect();
  m_prize = make<CGuardActPrizeUI>();
  m_prize->setPosition(screen.x,
                       screen.top() - m_prize->size().height - hud().heroHead().size().height);
  hud().layer().add(m_prize);

  m_ranking = make<CGuardActRankUI>();
  m_ranking->setPosition(
      screen.right() - m_ranking->size().width - kRankingMargin,
      hud().getPauseLayout().position().y - m_ranking->size().height - kRankingMargin);
  hud().layer().add(m_ranking);

  // Only made here and not yet added to the layer. Whether it has a parent later tells whether it
  // is showing.
  m_cover = make<CReviveLayer>();
  m_cover->AddEventListener(CReviveLayer::REVIVE_DONE, {this, &GuardActScene::onReviveDone});
}

void GuardActScene::initMonster() { theOne().forbid(); }

// Only now: the city has said goodbye before.
void GuardActScene::onEntered() {
  CBaseFightScene::onEntered();
  sharedScene().sendPlayerChangeSceneRqst(rules::kDefenceScene);
  // He is no member any more; the answer to any report is the end.
  notifications().observe(GameInf::RECONNECTED_EVENT, {this, &GuardActScene::reportOwnHP});
  showCover();
  // This text stays until setRoomReady() removes the cover.
  m_cover->showWaiting();
  startUpdate();
}

void GuardActScene::update(float seconds) {
  // However the last dialog was closed, there is nothing left to do here.
  if (isFightOver()) {
    // doGiveUP() also stops the updates, so this does not call it again on the next frame.
    if (!the<CommonDialog>().isOpen()) doGiveUP();
    return;
  }
  CBaseFightScene::update(seconds);
  m_players.keepOnTheGround();
  m_monsters.update(seconds);
  checkOwnHP();
}

// --- The server's news

void GuardActScene::hear(const vmsg::VLogicSvr2CliMsg& news) {
  // Late news must not touch a fight that has already been closed down.
  if (isFightOver()) return;
  switch (news.msg_head().msgid()) {
    case vmsg::CMD_DEFENCE_READY_NOTIFY:
      return setRoomReady();
    case vmsg::CMD_DEFENCE_OVER_NOTIFY:
      return end(TEXT_DEFENCE_OVER);
    case vmsg::CMD_DEFENCE_FAILED_NOTIFY:
      return end(TEXT_BASE_FALLEN);
    default:
      hearOfTheFight(news.cvzrespond());
  }
}

void GuardActScene::setRoomReady() {
  // A repeated notice does nothing, so the players are requested once.
  if (std::exchange(m_isRoomReady, true)) return;
  log("[trace]GuardActScene::setRoomReady,room is ready,scene start time %f", fightTime());
  m_cover->removeFromParent();
  // The players' container is handed over before the request, so that it is in place when the
  // answer comes.
  sharedScene().setOSDSceneInf(m_players);
  sharedScene().sendGetPlayersRqst();
}

// One message is treated as one piece of news: the first field found is handled and the rest are
// passed over. Control and monster lists are dropped until the room is ready, while the other
// kinds are taken at any time before the end.
void GuardActScene::hearOfTheFight(const vmsg::CSCVZRespond& news) {
  if (news.has_controlnotify()) {
    if (m_isRoomReady) m_monsters.doControlNotify(news.controlnotify());
    return;
  }
  if (news.has_destroybasenotify()) return doDestroyBaseNotify(news.destroybasenotify());
  if (news.has_hitmonsternotify()) {
    for (const vmsg::CSCVZMonsterHP& monster : news.hitmonsternotify().monsterhp())
      m_monsters.syncHP(monster.monsterid(), monster.hp());
    return;
  }
  if (news.has_hitednotify()) return doHitedNotify(news.hitednotify());
  if (news.has_monstersnotify()) {
    if (m_isRoomReady) m_monsters.doMonstersInfoNotify(news.monstersnotify());
    return;
  }
  if (news.has_rankinfonotify()) return m_ranking->updateRankInfo(news.rankinfonotify());
  if (news.has_nextwaveremaintime()) return m_ranking->updateTimeTip(news.nextwaveremaintime());
  if (news.has_mycontawardcoinnotify())
    return m_prize->updateMyCoinNum(news.mycontawardcoinnotify());
  if (news.has_totalcontnotify()) return m_prize->updateMyContrNum(news.totalcontnotify());
}

void GuardActScene::doDestroyBaseNotify(const vmsg::CSCVZDestroyBaseNotify& news) {
  log("[trace]GuardActScene::doDestroyBaseNotify,destroy base");
  uint32_t lane = 0;
  // The position in the list is the lane, counted from 0: the second entry is the state of lane 1.
  for (const uint32_t state : news.basehp()) {
    log("[trace]GuardActScene::doDestroyBaseNotifybase %u,stat %u", lane, state);
    m_bases.setState(lane++, state);
  }
  for (const uint32_t id : news.monsrerids()) m_monsters.endAtBase(id);
}

void GuardActScene::doHitedNotify(const vmsg::CSCVZHitedNotify& news) {
  const auto id = static_cast<uint32_t>(news.uin());
  // Players and monsters share one range of ids. Those up to and including kLastDefenceMonster are
  // monsters, and higher ones are players.
  if (id > rules::kLastDefenceMonster)
    m_players.syncHP(id, news.hp());
  else
    m_monsters.syncHP(id, news.hp());
}

// --- The own hero

void GuardActScene::handleEnemyHarmValueEvent(CEnemy& monster, uint64_t damage) {
  // The cast is unchecked, so every monster that reaches this handler has to be a DummyEnemy.
  const uint32_t id = static_cast<DummyEnemy&>(monster).getMonsterID();
  log("enemy harm:%u,%llu,remain %llu", id, static_cast<unsigned long long>(damage),
      static_cast<unsigned long long>(monster.getHP()));
  m_monsters.countHurt(id, damage);
}

void GuardActScene::handleEnemyDieCompleteEvent(CEnemy& monster) {
  log("[trace]GuardActScene::handleEnemyDieCompleteEvent,monster %u die,remove it.",
      static_cast<DummyEnemy&>(monster).getMonsterID());
  // Done before the base class handles the death, while the monster can still be asked whether it
  // is a boss.
  if (monster.isBoss()) hud().hideBoss();
  CBaseFightScene::handleEnemyDieCompleteEvent(monster);
}

void GuardActScene::checkOwnHP() {
  // The counter goes up first, so the 61st call checks and starts again from 0.
  if (++m_framesSinceHPCheck < kFramesPerHPCheck) return;
  m_framesSinceHPCheck = 0;
  const CMainHero& hero = getMainHero();
  // A hero at full health sends nothing here, and neither does a dead one, whose death
  // handleHeroKilledEvent() reports.
  if (!hero.checkIsDied() && hero.getHP() < hero.getMaxHP()) reportOwnHP();
}

void GuardActScene::reportOwnHP() {
  the<DailyActControl>().getProxy().sendHitedRqst(getMainHero().getHP());
}

void GuardActScene::handleHeroKilledEvent() {
  // A cover already in place means that he is down or the room is not ready; a second event must
  // not start the countdown anew.
  if (isFightOver() || m_cover->parent()) return;
  log("main hero died, %d", static_cast<int>(fightTime()));
  showCover();
  // When the countdown ends, REVIVE_DONE leads to onReviveDone().
  m_cover->startCountdown(kSecondsToRevive);
  reportOwnHP();
}

// The others put him in his place while he is still down.
void GuardActScene::onReviveDone() {
  log("revive done");
  CMainHero& hero = getMainHero();
  // Read before revive() and put back after it, so that he stands up with the energy he had when
  // he fell.
  const auto energy = hero.getEP();
  supplies().revive();
  hero.setEP(energy);
  // The bars are drawn after the energy is back, or they would show the value that revive() left.
  hud().showBars(hero);
  hero.SetEnityPosition(kRevivePoint);
  // Sent after the hero has been moved, since the request takes the hero himself.
  sharedScene().sendPlayerSetPosRqst(hero, {});
  reportOwnHP();
}

void GuardActScene::showCover() { hud().layer().add(m_cover, kCoverZ); }

// --- Ending

void GuardActScene::end(int text) {
  cleanUI();  // whatever the player was being asked
  handleGameOver();
  scheduleUpdate();  // it looks after the dialog
  m_cover->removeFromParent();
  // Zero seconds makes the countdown show 0 and stop its timer.
  m_ranking->updateTimeTip(0);
  // The button leads to doGiveUP(); if the dialog closes in another way, update() notices and
  // calls it.
  the<CommonDialog>().show(TextStr(text), {this, &GuardActScene::doGiveUP}, "");
}

// The fight goes on meanwhile.
void GuardActScene::handlePauseClick() {
  the<CommonDialog>().ask(TextStr(TEXT_LEAVE_DEFENCE), {this, &GuardActScene::doGiveUP});
}

// Reached from either dialog or from update(), so it serves both for leaving early and after the
// end.
void GuardActScene::doGiveUP() {
  log("[trace]GuardActScene::doGiveUP,fail");
  handleFailLogic();
  // Without this, update() could find the fight over and no dialog open, and leave a second time.
  unscheduleUpdate();
  // The lost link may have led to the login screen already.
  if (!SceneManager::sharedSceneManager().isLoading()) the<CityControl>().returnToCity();
}
