/*
 * Sends monsters across the gold floor and pays for those that are killed. initMonster gathers the
 * placements into m_sources; each frame brushMonsterLogic releases what is due, drops the sources
 * that have run dry and removes the monsters that got away at the left. When neither source nor
 * monster is left the floor is cleared, and leaving it leads to the next floor, or ends the run
 * past the top.
 */
#include "Classes/game/nihility/CNihilityGoldScene.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/NihilityMonsterShowCfgMaster.h"
#include "Classes/game/fight/hud/CFightWeaponArrLayout.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/FlyingCoins.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/nihility/CNihilityControl.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/CMainHero.h"
#include "Classes/rules/Runs.h"

using namespace eng;

namespace {

bool canRelease(const CEnemyData& placement) {
  return placement.Type != MONSTER_APPEAR_SLEEPING && placement.Type != MONSTER_APPEAR_ONE_BY_ONE &&
         placement.TouchId == 0 && placement.Num > 0;
}

}  // namespace

void CNihilityGoldScene::initMonster() {
  for (CEnemyData* const placement : getMap().MonsterData) {
    if (canRelease(*placement)) m_sources.push_back({placement, std::nullopt});
  }
}

void CNihilityGoldScene::onEntered() {
  TowerScene::onEntered();
  takeOverMagazines();
  startFight();
}

void CNihilityGoldScene::takeOverMagazines() {
  CFightWeaponArrLayout& bar = hud().weaponBar();
  bar.updateCellsByVec(towerRun().bulletVals);
  if (const float seconds = bar.getCurCellBulletVal(); seconds != 0)
    getMainHero().gun().setBulletTime(seconds);
}

void CNihilityGoldScene::brushMonsterLogic(float) {
  const auto second = static_cast<int>(fightTime());
  for (auto& [placement, lastSecond] : m_sources) {
    // A source's clock starts with its first frame. From second 0, Time 5 and Inter 2 release at
    // 5, 7 and 9, but Time 5 and Inter 8 not before 8, since both conditions must hold.
    const bool hasWaited = !lastSecond || second - *lastSecond >= placement->Inter;
    if (!lastSecond) lastSecond = second;
    if (!hasWaited || second < placement->Time) continue;
    lastSecond = second;
    initMonsterAddToStage(*placement);
  }
  std::erase_if(m_sources, [](const Source& source) { return source.placement->Num == 0; });
  checkMonsterOutStage();
}

void CNihilityGoldScene::initMonsterAddToStage(CEnemyData& placement) {
  // Counted down even if no monster comes of it, so that the source still runs dry and isCleared
  // can come true.
  --placement.Num;
  if (CEnemy* const monster = roster().addOneMonster(placement, true))
    monster->setIsCheckOutSize(false);
}

// Gone means wholly past the left edge: with 30 from centre to side, a monster at x = -40 goes and
// one at -20 stays.
void CNihilityGoldScene::checkMonsterOutStage() {
  for (CQStageEntity& fighter : roster().getStageEntities()) {
    if (Roster::isEnemyMonster(fighter) && fighter.position().x + fighter.getCenterToSides() < 0)
      roster().remove(fighter);
  }
}

void CNihilityGoldScene::payForKill(CEnemy& monster, const vo::NihilityMonsterShowCfg& look) {
  towerRun().addCoin(uint64_t{towerRun().getFloor()} * look.dropgoldnum());
  coins().addCoinEff(monster, look.dropgoldnum());
}

// Who is still running across may yet be caught.
bool CNihilityGoldScene::isCleared() const {
  return m_sources.empty() && roster().getMonsterNumOnStage() == 0;
}

void CNihilityGoldScene::onCleared() { towerRun().finishFloor(); }

void CNihilityGoldScene::leaveByEdge() {
  // Climbing comes first, so the test sees the new floor: with a top of 100, leaving floor 100
  // gives 101 and ends the run. The report below likewise goes out after the climb.
  towerRun().climb();
  if (towerRun().getFloor() > rules::topFloor()) return handleGameOver();
  goOnIn(CNihilityControl::kFloorScene);
  the<CNihilityControl>().sendNihilityMissonReportRqst(tally().evolutionUses);
}
