#pragma once
// The ways in which a placement's monsters come onto the map: out of the ground or a flash of
// light, on foot from the side, out of a car, or out of their sleep. When they come is decided by
// CInstanceFightUtils.

#include <vector>

#include "Classes/basic/map/Placements.h"
#include "Classes/basic/tool/Watched.h"
#include "engine/armature/Armature.h"

class CBaseFightScene;
class CEnemy;
class CQStageEntity;

class Arrivals : public eng::Object {
public:
  static constexpr char kCar[] = "jiuhuche";
  // Stands in a monster's row in place of a movement of its own: it comes out of the flash that all
  // share.
  static constexpr char kInFlash[] = "null";

  explicit Arrivals(CBaseFightScene& scene) : m_scene(scene) {}

  // On its place: by its own movement or in the flash.
  void brushOneMonster(CEnemyData& placement);
  // From beyond the screen's edge. It cannot be hurt until it is inside.
  void brushOneMonsterWithWalkIn(CEnemyData& placement);
  // A car drives in from the right, lets all of the placement's monsters out, and drives on.
  void brushFromCar(CEnemyData& placement);
  // One sleeper on its place.
  void initSleepMonster(CEnemyData& placement);
  // Those that wait for this line. False when none woke.
  bool wakeSleepers(int touchID, float time);

  // Sends any fighter straight there, and calls back once: at once when it is that near already.
  static void moveToDst(CQStageEntity& fighter, eng::Point target, float nearEnough,
                        eng::Handler<> onArrived);

  // The monsters that are announced, but not yet in the fight.
  size_t countComing() const { return m_coming.size(); }
  bool isComing(const CEnemyData& placement) const;

  void update(float seconds);
  // Nobody comes any more.
  void clear();

private:
  // A flash that will bring a monster, or a monster that climbs out of a car.
  struct Coming {
    eng::Ref<eng::Node> node;
    eng::Ref<CEnemyData> placement;
  };
  // A car that has stopped.
  struct Unloading {
    eng::Ref<CEnemyData> placement;
    float untilNext;
  };

  void brushInFlash(CEnemyData& placement);
  void brushFromCarOne(CEnemyData& placement);
  // False when it was not expected.
  bool hasCome(const eng::Node& node);

  CBaseFightScene& m_scene;
  std::vector<Coming> m_coming;
  std::vector<Watched<eng::Node>> m_cars;
  std::vector<Unloading> m_unloading;
  std::vector<Watched<CEnemy>> m_sleepers;
};
