/*
 * Runs an arena fight over a row of sections, each one screen wide, with barriers between them and
 * the bosses placed from the start. Loading picks the map by the opponent's score and takes his
 * places and the bosses out of the map's monster list. beginStage() then sets the bounds, the
 * bosses' behaviour and the required kills of a section. When those kills are made the section is
 * cleared, and a completed death opens the next one, or in the last section a celebration leads to
 * doWin(). Running out of time fails the fight, and handleGameOver() reports either result.
 */
#include "Classes/game/arena/CArenaFightScene.h"

#include <algorithm>
#include <utility>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ArenaBossLevCfgMaster.h"
#include "Classes/CfgMaster/ArenaMapLibCfgMaster.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/arena/CArenaControl.h"
#include "Classes/game/arena/fight/ArenaStrength.h"
#include "Classes/game/arena/fight/CArenaFightInfoLayout.h"
#include "Classes/game/arena/fight/CArenaStartPanel.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/rules/HitGeometry.h"
#include "Classes/game/fight/scene/Arrivals.h"
#include "Classes/game/fight/scene/Battleground.h"
#include "Classes/game/fight/scene/CInstanceFightUtils.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/HeroWeapons.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/nihility/CNihilityUtils.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/CMainHero.h"
#include "Classes/game/setting/SetSysControl.h"

using namespace eng;

namespace {

constexpr int kOpponentPlace = 99999;  // in place of a monster's id
constexpr int kMostRequiredKills = 4;
constexpr int kSectionEndMargin = 10;
constexpr float kBossMarkLift = 30;  // above its own height

constexpr char kBarrier[] = "ut00054";
constexpr char kBossMark[] = "ut00073";

const CArenaObj& arena() { return the<CArenaControl>().getArenaObj(); }

bool isGreatBoss(const CQStageEntity& fighter) { return fighter.getRoleType() == ROLE_GREAT_BOSS; }

// At most four ids are taken, and stages from 3 on share the third list.
std::vector<uint32_t> requiredKillsOf(const vo::ArenaMapLibCfg& map, int stage) {
  const auto& ids = stage == 1   ? map.passbossid1()
                    : stage == 2 ? map.passbossid2()
                                 : map.passbossid3();
  return {ids.begin(), ids.begin() + std::min(ids.size(), kMostRequiredKills)};
}

}  // namespace

// Both are defined here, where CArenaFightInfoLayout is a complete type; the header only declares
// the class that its Ref member holds.
CArenaFightScene::CArenaFightScene() = default;
CArenaFightScene::~CArenaFightScene() = default;

// --- Loading

void CArenaFightScene::setMapRes() {
  const uint32_t level = CArenaObj::levelOf(arena().found().score());
  const auto* const row = the<CArenaMapLibCfgMaster>().GetArenaMapByLv(level);
  if (!row) return log("[error]CArenaFightScene::setMapRes, arena level %u has no map", level);
  m_mapRow = *row;
  m_res = MapRes::of(*row);
}

void CArenaFightScene::loadMonsterRes() {
  // Whole screens limit the number of sections, which is at least 1. A map 2900 wide with screens
  // of 960 has 3, so a stagenum of 5 becomes 3 and one of 0 becomes 1.
  const int screens = std::max(getMap().MapW / getMap().ScreenW, 1);
  m_stageCount = static_cast<int>(std::clamp<int64_t>(m_mapRow.stagenum(), 1, screens));
  m_monsterLevel = arenaMonsterLevel(arena().opponentDetail());
  // The two values above must be set first: sorting clamps sections by m_stageCount, and
  // monsterRow() builds its rows from m_monsterLevel.
  sortPlacements();
  CBaseFightScene::loadMonsterRes();
  // The bosses are no longer in the map's list, so they are loaded separately. Each has a row,
  // because sortPlacements() keeps no boss without one.
  for (const CEnemyData* const boss : m_bossPlacements)
    loader().loadMonsterResByCfg(*monsterRow(*boss));

  const bool drawsWeapon = !arena().state().isfirstfight() && m_mapRow.arenalv() > 1;
  if (!m_opponent.load(arena().opponentDetail(), drawsWeapon)) failLoading();
}

// The opponent's places and the bosses leave the map's list: neither is released by the clock.
void CArenaFightScene::sortPlacements() {
  std::erase_if(getMap().MonsterData, [this](const Ref<CEnemyData>& placement) {
    // A placement beyond the right end of its section is pulled back inside. With screens of 960,
    // section 2 ends at 1920, so an X of 2000 becomes 1910. Stage itself is not changed by the
    // clamp.
    const int end = std::clamp(placement->Stage, 1, m_stageCount) * getMap().ScreenW;
    if (placement->X > end) placement->X = end - kSectionEndMargin;
    // This comes before the row lookup because the id marks a place and not a monster. The order
    // of the map's list is kept, and opponentPlace() takes the n-th entry for section n.
    if (placement->Id == kOpponentPlace) {
      m_opponentPlaces.push_back(placement);
      return true;
    }

    const auto row = monsterRow(*placement);
    const bool isBoss = row && row->monstertype() == ROLE_GREAT_BOSS;
    if (isBoss) m_bossPlacements.push_back(placement);
    return isBoss;
  });
}

void CArenaFightScene::loadItemRes() {
  CBaseFightScene::loadItemRes();
  for (const char* const figure : {kBarrier, kBossMark}) loader().loadFigure("effect", figure);
}

std::optional<vo::MonsterCfg> CArenaFightScene::monsterRow(const CEnemyData& placement) const {
  auto row = CNihilityUtils::genMonsterCfg(static_cast<uint32_t>(placement.Id), m_monsterLevel);
  if (!row) return row;
  if (row->monstertype() != ROLE_GREAT_BOSS) {
    row->mutable_actions()->set_emerge(Arrivals::kInFlash);
    return row;
  }
  // Bosses start without a mind of their own; beginStage() hands control to the AI when their
  // section begins. Health and attack come from the arena's table for the monster level, and
  // without a row there the boss keeps his own values.
  row->set_aiid(AI_STAND_STILL);
  row->set_level(arena().opponentDetail().level());
  if (const auto* const strength =
          the<CArenaBossLevCfgMaster>().GetArenaBossLevCfgByLv(m_monsterLevel)) {
    row->set_hp(strength->hp());
    row->set_attack(strength->atk());
  }
  return row;
}

// --- Building

bool CArenaFightScene::initMainHero() {
  if (!CBaseFightScene::initMainHero()) return false;
  weapons().keepOneWeapon();
  getMainHero().ForceIdle();
  // initMonster() and handlePassLogic() use the layout without a check, so it has to exist before
  // either runs.
  m_info = make<CArenaFightInfoLayout>();
  m_info->buildUI();
  hud().addAtTop(*m_info);
  return true;
}

// Those behind a line never appear here.
void CArenaFightScene::initSceneItem() {
  // The list is moved out of the map and leaves it empty, so the skipped items are gone from it
  // too.
  for (const CItemObj& item : std::exchange(getMap().ItemData, {})) {
    if (item.TouchId == 0) field().props.addSceneItem(item);
  }
}

void CArenaFightScene::initMonster() {
  initSceneItem();
  // The order matters: beginStage() works on the bosses added here, and the opponent's place
  // depends on the section it sets. The total shown counts only bosses that were really added.
  for (CEnemyData* const placement : m_bossPlacements) addBoss(*placement);
  m_info->setDefNum(0, m_bosses.size());
  addBarriers();
  beginStage(1);
  if (!m_opponent.appear(opponentPlace())) failLoading();
}

Ref<CEnemy> CArenaFightScene::initOneMonster(CEnemyData& placement) {
  const Ref<CEnemy> monster = CBaseFightScene::initOneMonster(placement);
  if (monster) monster->face(-1);
  return monster;
}

void CArenaFightScene::addBoss(CEnemyData& placement) {
  CEnemy* const boss = roster().addOneMonster(placement, false);
  if (!boss) return;
  Armature& mark = playForever(*boss, kBossMark, {}, 1);
  mark.setPosition(0, mark.size().height + kBossMarkLift);
  m_bosses.emplace_back(boss);
}

void CArenaFightScene::addBarriers() {
  const float middle = getWalkHeight() / 2;
  // There is one barrier fewer than sections, and the one at index n - 1 closes the right end of
  // section n.
  for (int stage = 1; stage < m_stageCount; ++stage) {
    Armature& barrier =
        playForever(*getSceneForeground(), kBarrier, {groundOf(stage).right(), middle},
                    CInstanceUtils::GetZOrderByType(Z_GROUND, middle));
    // The figure is stretched to twice the walking height: at a height of 300, a figure 200 high
    // is scaled by 3. The check avoids a division by zero.
    if (barrier.size().height > 0) barrier.setScaleY(2 * getWalkHeight() / barrier.size().height);
    m_barriers.emplace_back(&barrier);
  }
}

void CArenaFightScene::onEntered() {
  CBaseFightScene::onEntered();
  SetSysControl& settings = the<SetSysControl>();
  if (settings.isSet(SetSysControl::ARENA_EXPLAINED)) return startFight();

  // The setting is stored before the panel opens, so the explanation is not shown again even if
  // the player leaves now. The fight waits for the panel's START_PVP event.
  settings.setOpStat(SetSysControl::ARENA_EXPLAINED, true, true);
  CArenaStartPanel& explanation = the<CArenaControl>().getStartPanel();
  explanation.AddEventListener(CArenaStartPanel::START_PVP, {this, [this] { startFight(); }});
  explanation.open();
}

// --- Sections

Rect CArenaFightScene::groundOf(int stages) const {
  // The area covers all sections from the left edge up to the given one, so groundOf(2) with
  // screens of 960 is 1920 wide and includes the first section.
  return {0, 0, static_cast<float>(stages * getMap().ScreenW), getWalkHeight()};
}

void CArenaFightScene::setViewpointCenter(Point point) {
  centreViewWithin(groundOf(m_stageCount), point);
}

Point CArenaFightScene::opponentPlace() const {
  // Before the first section begins m_stage is 0, and the index wraps to a huge value. The check
  // catches that as well as a section without a place, and both give a default point.
  const auto index = static_cast<size_t>(m_stage - 1);
  if (index >= m_opponentPlaces.size()) return {};
  const CEnemyData& place = *m_opponentPlaces[index];
  return placeOf(static_cast<float>(place.X), static_cast<float>(place.Y));
}

void CArenaFightScene::beginStage(int stage) {
  m_stage = stage;
  m_requiredKills = requiredKillsOf(m_mapRow, stage);
  m_isStageCleared = m_isStageBossHurt = false;
  setViewBounds(groundOf(stage));
  m_section.begin(stage);
  for (CEnemy* const boss : m_bosses) {
    // With section 2 begun, a boss of section 1 is no longer moved by the AI, that of section 2
    // is, and that of section 3 cannot be hurt yet.
    boss->setIsControlledByAI(boss->getMonsterObj()->Stage == stage);
    // Shot dead across the barrier, he could never clear his own section.
    boss->setIsInvincible(boss->getMonsterObj()->Stage > stage);
  }
}

// --- Running

void CArenaFightScene::brushMonsterLogic(float) {
  if (m_isStageCleared) return;
  m_section.brushMonster(fightTime());
  // Monsters that appear with the boss wait until a boss has been hurt in this section;
  // beginStage() resets that flag.
  if (!m_isStageBossHurt) return;
  for (CEnemyData* const placement : getMap().MonsterData) {
    if (placement->Type == MONSTER_APPEAR_WITH_BOSS && placement->Stage == m_stage)
      brushMonsterSpecial(*placement);
  }
}

void CArenaFightScene::brushMonsterSpecial(CEnemyData& placement) {
  // Num is what is still to come, and each call releases at most one. The comparison is strict:
  // with a limit of 10, another may come while 10 are on stage, but not while 11 are.
  if (placement.Num < 1 || !CInstanceFightUtils::isDue(placement, fightTime()) ||
      roster().getMonsterNumOnStage() > ConstHelper(CONST_MONSTERS_ON_STAGE))
    return;
  --placement.Num;
  placement.cameAt(fightTime());
  arrivals().brushOneMonster(placement);
}

void CArenaFightScene::handlePassLogic() {
  const auto limit = static_cast<float>(m_mapRow.limittime());
  // A limit of 0 means that the fight has no time limit. Once the time is up, the opponent is not
  // revived any more.
  if (limit > 0 && fightTime() > limit) return doHeroDieFail();
  m_opponent.checkRevive(opponentPlace());
  m_info->setTime(m_opponent.secondsUntilRevival());
}

bool CArenaFightScene::checkArrowCondition(const CQStageEntity& fighter) const {
  return fighter.getRoleParty() == ROLE_PARTY_ENEMY && !fighter.checkIsDied() &&
         !isGreatBoss(fighter);
}

// --- Kills

void CArenaFightScene::handleEnemyHurtEvent(CEnemy& monster) {
  CBaseFightScene::handleEnemyHurtEvent(monster);
  if (isGreatBoss(monster)) m_isStageBossHurt = true;
}

void CArenaFightScene::handleHeroKillValueChange(CEnemy& monster) {
  CBaseFightScene::handleHeroKillValueChange(monster);
  m_section.countKill(monster, fightTime());
  if (isGreatBoss(monster)) m_info->setDefNum(++m_bossesKilled, m_bosses.size());
}

void CArenaFightScene::handleEnemyDieMovementEvent(CEnemy& monster) {
  handleHeroKillValueChange(monster);
  if (isFightOver()) return;
  // A kill strikes out one entry, so an id listed twice takes two kills. If the list was empty
  // from the start, the first death clears the section.
  const auto required =
      std::ranges::find(m_requiredKills, static_cast<uint32_t>(monster.getMonsterObj()->Id));
  if (required != m_requiredKills.end()) m_requiredKills.erase(required);
  if (!m_requiredKills.empty()) return;

  // The flag is set when the dying begins, which already stops new arrivals; the next section
  // waits for handleEnemyDieCompleteEvent().
  m_isStageCleared = true;
  if (isLastStage()) m_victory.celebrate(&monster, {this, &CArenaFightScene::doWin});
}

void CArenaFightScene::handleEnemyDieCompleteEvent(CEnemy& monster) {
  CBaseFightScene::handleEnemyDieCompleteEvent(monster);
  // The death that completes need not be that of the required monster. beginStage() clears the
  // flag again, so another death completing later does not open a further section.
  if (!m_isStageCleared || isLastStage() || isFightOver()) return;
  // The barrier is looked up by the old section number, so it must go before beginStage() raises
  // m_stage.
  m_barriers[static_cast<size_t>(m_stage - 1)]->removeFromParent();
  beginStage(m_stage + 1);
  log("now the stage is %u, uID ==== %u", static_cast<unsigned>(m_stage - 1),
      static_cast<unsigned>(monster.id()));
}

// --- Ending

void CArenaFightScene::doWin() {
  // This must be set before handleGameOver(), which would otherwise treat the end as a defeat and
  // report it so.
  m_isWon = true;
  the<CFightObj>().setIsForceQuit(false);
  roster().clearAllMonsters();
  handleGameOver();
}

void CArenaFightScene::handleGameOver() {
  CBaseFightScene::handleGameOver();
  if (!m_isWon) {
    m_opponent.triumph();
    the<CFightControl>().setLastFightFailed(true);
  }
  the<CArenaControl>().reportFight(m_isWon);
}
