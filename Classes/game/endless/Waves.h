#pragma once
// The monsters of the endless mode. A wave stands in two columns, left and right of the hero, and
// wakes two by two. Meanwhile the next wave is made ready, one monster at a time. It comes when all
// monsters are killed or the time is up; those that are left fight on.

#include <optional>
#include <vector>

#include "Classes/CfgDescCpp/EndlessCfg.pb.h"
#include "Classes/CfgDescCpp/MonsterCfg.pb.h"
#include "engine/base/Types.h"

class CBaseFightScene;
class CEnemy;

class Waves {
public:
  explicit Waves(CBaseFightScene& scene);
  ~Waves();

  // Draws the looks of the wave to come; the scene has loaded them all.
  void prepareMonsterResByStatge();
  // Puts that wave on the map.
  void nextStage();
  void update(float seconds);
  void countKill();

  // From 1; 0 before the first.
  uint32_t wave() const { return m_wave; }
  uint32_t secondsLeft() const;
  // A wave that the tables have left empty lasts its whole time.
  bool isCleared() const { return m_hasMonsters && m_monstersLeft == 0; }

private:
  using Look = std::optional<com::cfg::vo::MonsterCfg>;
  // The wave to come.
  struct Plan {
    com::cfg::vo::Round round;
    Look normal, extra;
    uint32_t counted = 0;  // also those that have no look
    std::vector<eng::Ref<CEnemy>> prepared;
    float sincePrepared = 0;

    uint32_t total() const { return round.num() + round.extranum(); }
  };

  Look drawLook(uint32_t monsterType);
  void prepareInitMonster(float seconds);
  void prepareInitOneMonster();
  eng::Point placeOf(uint32_t index) const;
  void activeMonsterByTime(float seconds);

  CBaseFightScene& m_scene;
  Plan m_next;
  uint32_t m_wave = 0;
  float m_endTime = 0;
  uint32_t m_monstersLeft = 0;
  bool m_hasMonsters = false;
  float m_sinceWaking = 0;
};
