#pragma once
// Decides what a monster does next. It attacks when one of its skills reaches somebody, and
// otherwise moves in the way that its row of AIParamCfg names.

#include "Classes/game/fight/ai/AIStage.h"

namespace com::cfg::vo {
class AIParamCfg;
}

class MonsterAI {
public:
  explicit MonsterAI(AIStage& stage) : m_stage(stage) {}

  void UpdateMonsterByAI(CQStageEntity& monster);

private:
  void UpdateMonsterAtWill(CQStageEntity& monster, const CQStageEntity& target);
  void UpdateEntityRandMoveAttackWOChase(CQStageEntity& monster);
  void UpdateEntityLockEnimyPotrol(CQStageEntity& monster);
  void UpdateEntityMoveAround(CQStageEntity& monster);
  void UpdateWarShipAI(CQStageEntity& ship, const com::cfg::vo::AIParamCfg& row);

  void CorrectAtkerPos(CQStageEntity& monster, const CQStageEntity& target);
  void send(CQStageEntity& monster, eng::Point target);
  void patrol(CQStageEntity& monster);
  float keptOnStage(const CQStageEntity& monster, float x) const;
  const CQStageEntity& hero() const;

  AIStage& m_stage;
  // Shared by all, so that a crowd sets off one by one.
  int m_chaseWishes = 0;
  double m_lastShipMove = 0;
};
