/*
 * Runs one floor of the tower as a chain of sections on maps drawn at loading. setMapRes draws
 * them, prepAllStageRes loads what they need, and m_stage tells which one is being played. A
 * section ends in two steps: m_isWon stops new monsters and makes the rest die, and m_isCleared
 * follows when the fall that counts is over. leaveByEdge then pays for the section and moves on to
 * the next map, or to the gold floor after the last. A new map has to be read by readMapOf before
 * initMonster sets up its monsters.
 */
#include "Classes/game/nihility/CNihilityFightScene.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/NihilityMapLibCfgMaster.h"
#include "Classes/CfgMaster/NihilityMonsterShowCfgMaster.h"
#include "Classes/CfgMaster/NihilityScoreCfgMaster.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/endless/view/CFightEndlessScoreUI.h"
#include "Classes/game/fight/hud/CFightWeaponArrLayout.h"
#include "Classes/game/fight/scene/Arrivals.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/FlyingCoins.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/nihility/CNihilityControl.h"
#include "Classes/game/nihility/view/CNihilityLevelTip.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/rules/Runs.h"
#include "engine/actions/Actions.h"
#include "engine/app/View.h"
#include "engine/graphics/Texture.h"

using namespace eng;

namespace {

constexpr uint64_t kBossCoinsFactor = 3;  // on top of the floor's number

constexpr char kPackage[] = "ut00023";
constexpr int kPackageZ = 100;
constexpr float kPackageFlight = 0.5f;
constexpr Point kPackageInBox{60, 37};

// One of each type, all on the ground of the first.
std::vector<vo::NihilityMapLibCfg> drawStages(uint32_t floor) {
  const auto& maps = the<CNihilityMapLibCfgMaster>();
  std::vector<vo::NihilityMapLibCfg> stages;
  for (uint32_t type = 1; type <= rules::kStagesOfFloor; ++type) {
    const auto* const row =
        stages.empty() ? maps.GetNihilityMapRandByType(type, floor)
                       : maps.GetNihilityMapRandByTypeAndRes(type, floor, stages.front().foreid());
    // A row without a readable map is left out, so a floor may have fewer sections than planned,
    // and later code goes by the size of m_stages. If type 1 fails, the next type that succeeds
    // sets the landscape.
    if (row && LevelMap::read(row->cfgid()))
      stages.push_back(*row);
    else
      log("[error]CNihilityFightScene, floor %u has no map for stage %u", floor, type);
  }
  return stages;
}

// A climb may be long. What the floors before have left behind goes, and the log tells what stays.
void listTextures() {
  log("CNihilityFightScene------------------------dump all texture cache begin------------");
  textures().removeUnused();
  textures().dump();
  log("CNihilityFightScene------------------------dump all texture cache end--------------");
}

}  // namespace

// --- Loading and building

void CNihilityFightScene::setMapRes() {
  m_stages = drawStages(towerRun().getFloor());
  if (!m_stages.empty()) m_res = MapRes::of(m_stages.front());
}

void CNihilityFightScene::loadMapBgRes() {
  prepAllStageRes();
  TowerScene::loadMapBgRes();
  loader().loadFigure("effect", kPackage);
  if (!towerRun().getNeedRush()) return;
  listResource(CopterRush::kSky);
  m_rush.loadBrushRes();
}

// The first one is loaded as any map is.
void CNihilityFightScene::prepAllStageRes() {
  for (size_t stage = 1; stage < m_stages.size(); ++stage) {
    if (!readMapOf(stage)) continue;
    loadMonsterRes();
    loadItemRes();
    loadFloorBuffRes();
    loadTrapRes();
  }
  // The loop has moved m_stage and m_res on to the last map, but the fight begins in the first.
  readMapOf(0);
}

bool CNihilityFightScene::readMapOf(size_t stage) {
  m_stage = stage;
  m_res.CfgFileName = m_stages[stage].cfgid();
  return analyseMapInfo();
}

uint32_t CNihilityFightScene::monsterLevel() const {
  const auto* const row =
      the<CNihilityScoreCfgMaster>().GetNihilityScoreCfgByLev(towerRun().getFloor());
  return row ? row->monsterlev() : 1;
}

void CNihilityFightScene::initMonster() {
  m_section.begin(Section::kWholeMap);
  // A section without monsters has no kill that could call checkWinLogic, so it must count as won
  // and cleared from the start.
  m_isWon = m_isCleared = m_section.monstersLeft() == 0;
  m_bossID = 0;
  for (const CEnemyData* const placement : getMap().MonsterData) {
    const auto row = monsterRow(*placement);
    if (row && row->monstertype() == ROLE_GREAT_BOSS)
      m_bossID = static_cast<uint32_t>(placement->Id);
  }
}

// --- Running

void CNihilityFightScene::onEntered() {
  TowerScene::onEntered();
  if (towerRun().getNeedRush())
    m_rush.startCopterEff({this, &CNihilityFightScene::startNihility});
  else
    startNihility();
  listTextures();
}

void CNihilityFightScene::startNihility() {
  startFight();
  const Ref<CNihilityLevelTip> banner = make<CNihilityLevelTip>();
  hud().layer().add(banner);
  banner->showLevelTip(towerRun().getFloor());
}

// The delays of all three stages count from the floor's beginning.
void CNihilityFightScene::brushMonsterLogic(float) {
  if (m_isWon) return;
  m_section.checkBrushSceneItem();
  m_section.brushMonster(fightTime(), m_bossID);
}

void CNihilityFightScene::payForKill(CEnemy& monster, const vo::NihilityMonsterShowCfg& look) {
  // Counted first, since checkWinLogic below asks how many are left.
  m_section.countKill(monster, fightTime());
  TowerRun& run = towerRun();
  uint64_t loot = look.dropgoldnum();
  if (monster.getRoleType() == ROLE_GREAT_BOSS) {
    // A boss worth 10 on floor 4 pays 10 * 4 * 3 = 120 coins.
    loot *= run.getFloor() * kBossCoinsFactor;
    if (run.rollPackage(run.getFloor())) updatePackage();
  }
  coins().addCoinEff(monster, static_cast<uint32_t>(loot));
  run.addCoin(loot);
  checkWinLogic(look.cfgid());
}

// It shows itself in the middle of the screen, flies to the box and bursts there.
void CNihilityFightScene::updatePackage() {
  const Point middle = view().visibleMiddle();
  const Point box = scoreBox().position() + kPackageInBox;
  // The lambdas run later than this method, so they hold copies of the points. The box's count
  // rises only when the package gets there.
  const auto arrive = [this, box] {
    scoreBox().setPackage(towerRun().packageCount());
    playOnce(hud().layer(), kPackage, box, kPackageZ, {}, "fly_jieShu");
  };
  const auto fly = [=, this] {
    const Ref<Armature> package = make<Armature>(kPackage);
    package->play("fly_feiXing", Armature::Loop::Forever);
    package->setPosition(middle);
    hud().layer().add(package, kPackageZ);
    package->run(sequence({make<MoveTo>(kPackageFlight, box),
                           make<Call>(Handler<Node&>{this, arrive}), make<RemoveSelf>()}));
  };
  playOnce(hud().layer(), kPackage, middle, kPackageZ, {this, fly});
}

// Whatever the row says, a stage is won when nobody is left.
void CNihilityFightScene::checkWinLogic(uint32_t killedID) {
  const vo::NihilityMapLibCfg& stage = m_stages[m_stage];
  // With winvalue1 at 3001, killing 3001 wins while others still stand, and m_target becomes 3001.
  // If the last monster to die is not the target, m_target becomes 0.
  const bool wasTarget = stage.wintype() == WAR_WIN_KILL_BOSS && killedID == stage.winvalue1();
  if (m_isWon || !(wasTarget || m_section.monstersLeft() == 0)) return;
  // Set before the others are made to die, so that their deaths cannot win the section a second
  // time.
  m_isWon = true;
  m_target = wasTarget ? killedID : 0;
  arrivals().clear();
  roster().forceOhterMonstersDie();
}

void CNihilityFightScene::handleEnemyDieCompleteEvent(CEnemy& monster) {
  TowerScene::handleEnemyDieCompleteEvent(monster);
  const bool isTarget = static_cast<uint32_t>(monster.getMonsterObj()->Id) == m_target;
  // After a win by target only the target's own fall clears the section, not those of the others;
  // with m_target at 0 any fall that ends after the win does.
  if (m_isWon && (m_target == 0 || isTarget)) m_isCleared = true;
}

void CNihilityFightScene::leaveByEdge() {
  TowerRun& run = towerRun();
  // Paid for each section: on floor 5 with a base of 100, that is 500 now and 1500 for a floor of
  // three.
  run.addCoin(uint64_t{run.getFloor()} * the<CGlobalCfg>().row().nihilitybasegold());
  updateCoin();
  // With three maps, m_stage 0 and 1 lead to the next section; at 2 the test is 3 < 3, and the
  // gold floor follows.
  if (currentStage() < m_stages.size()) {
    tally().kills = tally().combo = 0;  // each stage praises anew
    return m_walk.nextStage({this, [this] { readMapOf(m_stage + 1); }},
                            {this, &CNihilityFightScene::initMonster});
  }
  // Kept in the run because the scene changes; CNihilityGoldScene fills its own weapon bar from
  // bulletVals.
  run.bulletVals = hud().weaponBar().recordAllBulletVal();
  goOnIn(CNihilityControl::kGoldScene);
}
