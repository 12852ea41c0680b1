#pragma once
// One climb of the tower, as it is handed from floor to floor: how high the hero is, and what he
// has won so far. The scenes count into it, and the server is told its totals.

#include <vector>

#include "Classes/CVLib/CVArray.h"
#include "Classes/game/endless/gens/RunBoosts.h"
#include "Classes/rules/Limits.h"

class TowerRun {
public:
  // The seconds of fire in each weapon of the bar.
  using BulletVals = CVLib::CVArray<float, rules::kWeaponBarCells>;

  // --- The beginning
  // A rush gen pays for the floors that it skips, as if they had been fought.
  void begin(const vmsg::CSInfiniteGenInfo& gens);
  // Above the last floor that the server has heard of, and without gens.
  void resume(const vmsg::CSNothingLandHistoryRsp& history);
  // The hero comes by helicopter, though no floor is skipped.
  void setNeedRush() { m_needRush = true; }

  // --- On a floor
  uint32_t getFloor() const { return m_floor; }
  // The hero comes to this one by helicopter.
  bool getNeedRush() const { return m_needRush; }
  // Both are raised by the gens, the points also by the level of the weapon in his hand.
  void addScore(uint32_t points);
  void addCoin(uint64_t coins);
  // Whether the floor gives a package this time; then it is counted.
  bool rollPackage(uint32_t floor);
  // All that it could give has been won.
  void finishFloor() { m_floorScore = m_score; }
  void climb();

  // --- What the next scene takes over
  Loadout& loadout() { return m_boosts.loadout(); }
  bool isAutoFight = false;
  BulletVals bulletVals;

  // --- So far
  uint32_t getScore() const { return m_score; }
  uint32_t getCoin() const { return m_coin; }
  size_t packageCount() const { return m_awardFloors.size(); }
  // With the evolution skill's casts in the scene that reports.
  vmsg::CSNothingLandEndRqst report(uint32_t evolutionUses) const;

private:
  void countRushAward();
  void addAwarFloor(uint32_t floor);

  RunBoosts m_boosts;
  uint32_t m_floor = 1;
  bool m_needRush = false;
  uint32_t m_score = 0;
  uint32_t m_floorScore = 0;  // the score when the last floor was finished
  uint32_t m_coin = 0;
  uint32_t m_lastEvolutionCnt = 0;  // of the run that was taken up again
  std::vector<uint32_t> m_awardFloors;
};
