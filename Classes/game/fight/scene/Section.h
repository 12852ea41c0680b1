#pragma once
// One section of a map in play: it lays out what the map places there, lets its monsters come, adds
// what waits behind the lines that the hero passes, and knows how many are left to kill.
//
//   m_section.begin(2);          // when the hero gets there
//   m_section.brushMonster(t);   // every frame
//   m_section.countKill(monster, t);

#include <cstdint>
#include <vector>

#include "Classes/basic/map/Placements.h"

class CBaseFightScene;
class CEnemy;

class Section {
public:
  // In place of a section's number, for maps that are fought in one piece.
  static constexpr int kWholeMap = 0;

  explicit Section(CBaseFightScene& scene) : m_scene(scene) {}

  // Puts the sleepers, props, pickups and traps on the map. The view bounds must be the section's.
  void begin(int stage);
  // Whether the hero has come to where the map lets the section begin.
  bool isHeroPastBeginLine() const;

  // --- Every frame. The time is that of the mode's clock for this section.
  // Warns when the monster of that id comes.
  void brushMonster(float time, uint32_t bossID = 0);
  // Adds the props, pickups and traps of the lines that the hero has reached.
  void checkBrushSceneItem();

  void countKill(const CEnemy& monster, float time);
  // Those that come back for ever do not count, nor those that could never come.
  uint32_t monstersLeft() const { return m_monstersLeft; }

private:
  template <class Placement>
  std::vector<Placement> ofThisSection(const std::vector<Placement>& all) const;
  void initMonster(CEnemyData& placement);
  uint32_t killsOwedBy(const CEnemyData& placement) const;
  void layOut(int touchID);

  CBaseFightScene& m_scene;
  int m_stage = kWholeMap;
  uint32_t m_monstersLeft = 0;
  std::vector<eng::Ref<CEnemyData>> m_monsters;
  // What is not on the map yet.
  std::vector<CItemObj> m_items;
  std::vector<CFloorBuffObj> m_floorBuffs;
  std::vector<CTrapObj> m_traps;
};
