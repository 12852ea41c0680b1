/*
 * Runs a fight of successive waves: handlePassLogic() watches the current one and starts the next
 * when it is cleared or its time is out. Kills and time make up the score, while the wave reached
 * sets the coins. Both are shown in the score box during the run and sent to the server when the
 * fight is over. Most building steps let CBaseFightScene do its part first, then add to the map,
 * the HUD or the hero that it made.
 */
#include "Classes/game/endless/CEndlessFightScene.h"

#include <numeric>

#include "Classes/CVLib/CVRandom.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/MapCfgMaster.h"
#include "Classes/game/endless/CFightEndlessControl.h"
#include "Classes/game/endless/view/CFightEndlessScoreUI.h"
#include "Classes/game/endless/view/CFightEndlessWaveUI.h"
#include "Classes/game/fight/hud/CFightBossHeadUI.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/MonsterRows.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/CMainHero.h"
#include "Classes/rules/Runs.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr char kLevelMap[] = "endless";
constexpr int kScreensOfGround = 2;
constexpr float kBoxMargin = 20;
constexpr float kWaveBoxAboveBossHead = 50;  // its top

constexpr uint64_t kScoreOfSecond = 5;
constexpr uint64_t kScoreOfKill[] = {20, 30, 50, 80};  // by monster type

RunBoosts& boosts() { return the<CFightEndlessControl>().boosts(); }

}  // namespace

CEndlessFightScene::CEndlessFightScene() = default;
CEndlessFightScene::~CEndlessFightScene() = default;

Loadout& CEndlessFightScene::loadout() { return boosts().loadout(); }

// --- Building

void CEndlessFightScene::setMapRes() {
  const auto& landscapes = the<CMapCfgMaster>().rows();
  if (landscapes.empty()) return;
  const size_t drawn = CVLib::CRandom::Index(static_cast<size_t>(landscapes.size()));
  m_res = MapRes::of(landscapes[static_cast<int>(drawn)]);
  // The landscape is drawn by chance, but each of them is played on the same level map.
  m_res.CfgFileName = kLevelMap;
  m_res.mid2.clear();
}

// Each wave draws among all of them, and no file is read in the middle of the fight.
void CEndlessFightScene::loadMonsterRes() {
  for (const vo::MonsterShowCfg& look : the<CMonsterShowCfgMaster>().rows())
    loader().loadMonsterResByCfg(monsterLookOf(look, 1));
  m_waves.prepareMonsterResByStatge();
}

void CEndlessFightScene::initMap() {
  CBaseFightScene::initMap();
  // With a ScreenW of 960 the fight keeps to the first 1920 of the map.
  playOnFirst(kScreensOfGround * getMap().ScreenW);
}

void CEndlessFightScene::initMapUI() {
  CBaseFightScene::initMapUI();
  const Rect screen = view().visibleRect();

  m_scoreBox = make<CFightEndlessScoreUI>();
  // Keeps the margin on the right: with the screen's edge at 960 and a box 200 wide, x is 740 and
  // the box ends at 940.
  m_scoreBox->setPosition(
      screen.right() - kBoxMargin - m_scoreBox->size().width,
      hud().getPauseLayout().position().y - kBoxMargin - m_scoreBox->size().height);
  hud().layer().add(m_scoreBox);

  m_waveBox = make<CFightEndlessWaveUI>();
  m_waveBox->setPosition(
      screen.middle().x - m_waveBox->size().width / 2,
      hud().bossHead().position().y + kWaveBoxAboveBossHead - m_waveBox->size().height);
  hud().layer().add(m_waveBox);
}

bool CEndlessFightScene::initMainHero() {
  if (!CBaseFightScene::initMainHero()) return false;
  getMainHero().SetEnityPosition(getStageRect().middle());
  return true;
}

void CEndlessFightScene::initMonster() {
  m_props.begin(Section::kWholeMap);
  // The first wave starts like the later ones. nextStage() writes to both boxes, so initMapUI()
  // must have made them by now.
  nextStage();
}

void CEndlessFightScene::onEntered() {
  CBaseFightScene::onEntered();
  countDownToFight();
}

// --- Running

void CEndlessFightScene::handlePassLogic() {
  m_waveBox->setTime(m_waves.secondsLeft());
  // Either condition is enough: monsters still alive do not hold up the next wave once the time is
  // out.
  if (!m_waves.isCleared() && m_waves.secondsLeft() > 0) return;
  log("%s", m_waves.isCleared() ? "the monster on the stage is killer all"
                                : "the time is out, so next stage");
  m_waveBox->startTip();
  nextStage();
}

void CEndlessFightScene::nextStage() {
  // Has to come first, since the boxes and coins() read the new wave's number and time.
  m_waves.nextStage();
  m_waveBox->setWave(m_waves.wave());
  m_waveBox->setTime(m_waves.secondsLeft());
  m_scoreBox->setInfo(m_waves.wave());
  m_scoreBox->setCoin(coins());
}

void CEndlessFightScene::handleEnemyDieCompleteEvent(CEnemy& monster) {
  // Deaths after the end no longer count, as the totals are settled in handleGameOver(); the base
  // class still deals with them.
  if (!isFightOver()) {
    if (monster.getMonsterObj()->HasPackage) m_scoreBox->setPackage(++m_packages);
    handleHeroKillValueChange(monster);
    m_waves.countKill();
    // Types count from 1 and the array from 0, so type 2 goes to entry 1. Type 0 is counted with
    // type 1, and a type beyond the array is not counted.
    if (monster.getRoleType() <= m_kills.size()) ++m_kills[std::max(monster.getRoleType(), 1u) - 1];
    m_scoreBox->setScore(score());
  }
  CBaseFightScene::handleEnemyDieCompleteEvent(monster);
}

uint32_t CEndlessFightScene::score() const {
  // The time is cut to whole seconds: 61.8 gives 61 * 5 = 305. Two kills of type 1 and one of type
  // 2 add 2 * 20 + 30 = 70, so 375 goes to rules::raised() with the score boost. m_kills may not
  // have more entries than kScoreOfKill, as inner_product reads one for each.
  const uint64_t ofTime = static_cast<uint64_t>(fightTime()) * kScoreOfSecond;
  return rules::raised(std::inner_product(m_kills.begin(), m_kills.end(), kScoreOfKill, ofTime),
                       boosts().getScoreAdd());
}

uint32_t CEndlessFightScene::coins() const {
  return rules::coinsAtWave(m_waves.wave(), boosts().getCoinAdd());
}

void CEndlessFightScene::handleGameOver() {
  CBaseFightScene::handleGameOver();
  // Time has passed since the last kill set the score, so it is shown once more to agree with what
  // is sent.
  m_scoreBox->setScore(score());
  vmsg::CSInfiniteEndRqst run;
  run.set_score(score());
  run.set_coin(coins());
  run.set_packagecnt(m_packages);
  run.set_wavecnt(m_waves.wave());
  // Sent in the order of the types, beginning with type 1.
  run.mutable_monstercnt()->Add(m_kills.begin(), m_kills.end());
  run.set_evolutioncnt(tally().evolutionUses);
  the<CFightEndlessControl>().sendEndlessEndRqst(run);
}
