/*
 * Runs one section of a map, or the whole map. begin() copies the items, floor buffs and traps of
 * the section, lays out those that wait for no line, and gathers the monster placements with the
 * number of kills they owe. Later calls compare the hero's position with the touch lines to lay
 * out the rest, and let the placements bring their monsters. countKill() lowers the number owed,
 * so it has to follow the same rules as killsOwedBy().
 */
#include "Classes/game/fight/scene/Section.h"

#include <algorithm>

#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/Arrivals.h"
#include "Classes/game/fight/scene/Battleground.h"
#include "Classes/game/fight/scene/CInstanceFightUtils.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

constexpr int kNoLine = 0;
constexpr float kUsualBeginLine = 500;  // from the section's left edge

// Hands over those that wait for the line, and forgets them.
template <class Placement, class Add>
void release(std::vector<Placement>& waiting, int touchID, Add add) {
  // The predicate runs exactly once for each element, so each placement is added once. The handler
  // must not change the list meanwhile.
  std::erase_if(waiting, [&](const Placement& placement) {
    if (placement.TouchId == touchID) add(placement);
    return placement.TouchId == touchID;
  });
}

}  // namespace

template <class Placement>
std::vector<Placement> Section::ofThisSection(const std::vector<Placement>& all) const {
  std::vector<Placement> here = all;
  if (m_stage != kWholeMap)
    std::erase_if(here, [this](const Placement& each) { return each.Stage != m_stage; });
  return here;
}

void Section::begin(int stage) {
  const LevelMap& map = m_scene.getMap();
  m_stage = stage;
  m_items = ofThisSection(map.ItemData);
  m_floorBuffs = ofThisSection(map.FloorBuffData);
  m_traps = ofThisSection(map.TrapData);
  for (CTrapObj& trap : m_traps) {
    // Has to happen before layOut(kNoLine) below, which then lays these traps out at once,
    // whatever line the map gives them.
    if (Traps::isPuncture(trap)) trap.TouchId = kNoLine;
  }
  layOut(kNoLine);

  m_monsters.clear();
  m_monstersLeft = 0;
  for (CEnemyData* const placement : map.MonsterData) {
    if (stage == kWholeMap || placement->Stage == stage) initMonster(*placement);
  }
  log("the stage is === %d, and the number of monster is ==== %u", stage, m_monstersLeft);
}

void Section::initMonster(CEnemyData& placement) {
  const auto row = m_scene.monsterRow(placement);
  // A placement without a row or a figure is neither kept nor counted; its kills could never be
  // made, and the number would not reach zero.
  if (!row || !armatures().find(row->avatar())) return;
  m_monsters.emplace_back(&placement);
  if (row->camp() == ROLE_PARTY_ENEMY) m_monstersLeft += killsOwedBy(placement);
  if (placement.Type == MONSTER_APPEAR_SLEEPING) m_scene.arrivals().initSleepMonster(placement);
}

uint32_t Section::killsOwedBy(const CEnemyData& placement) const {
  // One sleeps there, whatever the number says, and shots wake it too.
  if (placement.Type == MONSTER_APPEAR_SLEEPING) return 1;
  const bool isKnown = placement.Type >= 0 && placement.Type <= MONSTER_APPEAR_FROM_RIGHT;
  // One by one owes nothing here, and countKill() takes nothing off for it either.
  if (placement.Type == MONSTER_APPEAR_ONE_BY_ONE || !isKnown) return 0;
  const bool lacksLine =
      placement.TouchId != kNoLine && !m_scene.getMap().touchPoints.contains(placement.TouchId);
  // Five monsters behind a line that the map lacks owe 0, since nothing can call them; a negative
  // number also gives 0.
  return lacksLine ? 0 : static_cast<uint32_t>(std::max(placement.Num, 0));
}

bool Section::isHeroPastBeginLine() const {
  const LevelMap& map = m_scene.getMap();
  const auto line = map.beginLines.find(m_stage);
  // Measured back from the right end of the view's bounds: a right end of 3000 and a stage width
  // of 1000 give 2000, and so a usual line at 2500.
  const float sectionLeft = m_scene.getViewBounds().right() - static_cast<float>(map.stageWidth());
  const float x = line != map.beginLines.end() ? static_cast<float>(line->second.X)
                                               : sectionLeft + kUsualBeginLine;
  return m_scene.getMainHero().position().x >= x;
}

void Section::brushMonster(float time, uint32_t bossID) {
  for (CEnemyData* const placement : m_monsters) {
    const bool hasCome = CInstanceFightUtils::BrushMonsterLogic({m_scene, *placement, time});
    // A bossID of 0 means that no warning is wanted.
    if (hasCome && bossID != 0 && static_cast<uint32_t>(placement->Id) == bossID)
      m_scene.hud().signs().showBossWarning();
  }
}

void Section::checkBrushSceneItem() {
  if (m_items.empty() && m_floorBuffs.empty() && m_traps.empty()) return;
  const float heroX = m_scene.getMainHero().position().x;
  for (const auto& [touchID, x] : m_scene.getMap().touchPoints) {
    // Lines passed long ago come up again on each call. That does no harm, because release() has
    // already emptied their lists.
    if (static_cast<float>(x) <= heroX) layOut(touchID);
  }
}

void Section::layOut(int touchID) {
  Battleground& field = m_scene.field();
  const bool fromStart = touchID == kNoLine;
  release(m_items, touchID, [&](const CItemObj& item) { field.props.addSceneItem(item); });
  release(m_floorBuffs, touchID,
          [&](const CFloorBuffObj& buff) { field.floorBuffs.addFloorBuff(buff, fromStart); });
  release(m_traps, touchID,
          [&](const CTrapObj& trap) { field.traps.addSceneTrap(trap, fromStart); });
}

void Section::countKill(const CEnemy& monster, float time) {
  // The monster must come from a placement, as the pointer is used without a check.
  CEnemyData& placement = *monster.getMonsterObj();
  if (placement.Type == MONSTER_APPEAR_ONE_BY_ONE) {
    placement.cameAt(time);  // its wait begins now
    return;
  }
  // Monsters beyond the number owed may fall too; the check keeps the unsigned count from wrapping
  // below zero.
  if (monster.getRoleParty() == ROLE_PARTY_ENEMY && m_monstersLeft > 0) --m_monstersLeft;
  log("=====the monster be killed, and the number of last monster is ==== %u", m_monstersLeft);
}
