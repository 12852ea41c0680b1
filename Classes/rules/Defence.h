#pragma once
// What client and server must agree on in the common defence.

#include <cstdint>

#include "Classes/CfgDescCpp/CVZMonsterCfg.pb.h"
#include "Classes/CfgDescCpp/CVZMonsterWaveCfg.pb.h"
#include "Classes/CfgDescCpp/MonsterShowCfg.pb.h"

namespace rules {

constexpr uint32_t kDefenceScene = 50001;
// Each lane has a base at its end.
constexpr uint32_t kDefenceLanes = 5;
// Monsters count from 1; the higher ids are players.
constexpr uint32_t kLastDefenceMonster = 1000;
// Where a hero appears.
constexpr int32_t kDefenceStartX = 300;
constexpr int32_t kDefenceStartY = 155;

enum BaseState : uint32_t { BASE_DOWN = 0, BASE_FALLING = 1, BASE_STANDS = 2 };

// The rows that make up a monster; null where a table lacks one.
struct DefenceMonster {
  const com::cfg::vo::CVZMonsterWaveCfg* wave = nullptr;
  const com::cfg::vo::MonsterShowCfg* look = nullptr;
  const com::cfg::vo::CVZMonsterCfg* level = nullptr;
  const com::cfg::vo::CVZMonsterAtt* strength = nullptr;  // at that level
  bool isBoss = false;
};

uint32_t defenceWaves();
// Waves count from 0.
DefenceMonster defenceMonster(uint32_t level, uint32_t wave);

}  // namespace rules
