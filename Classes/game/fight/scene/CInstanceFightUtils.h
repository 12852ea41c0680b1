#pragma once
// Decides when a placement releases a monster. A mode asks every frame for each placement that is
// in play; all that is remembered stands in the placement.
//
//   CInstanceFightUtils::BrushMonsterLogic({scene, placement, secondsSinceTheSectionBegan});

class CBaseFightScene;
struct CEnemyData;

struct CBurshObj {
  CBaseFightScene& scene;
  CEnemyData& placement;
  float time;  // on any clock that the mode likes
};

class CInstanceFightUtils {
public:
  // True when it has released or woken somebody.
  static bool BrushMonsterLogic(CBurshObj brush);

  // Whether its delay is over, or the wait since its last release.
  static bool isDue(const CEnemyData& placement, float time);

private:
  static bool BrushNormalLogic(CBurshObj brush);
  static bool BrushSleepLogic(CBurshObj brush);
  static bool BrushCarLogic(CBurshObj brush);
  static bool BrushAfterDieLogic(CBurshObj brush);
  static bool BrushWalkLogic(CBurshObj brush);
};
