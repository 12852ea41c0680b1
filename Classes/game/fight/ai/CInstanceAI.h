#pragma once
// Steers every fighter that no player steers. A scene holds one and lets it look at its fighters
// every frame; each of them thinks five times a second, a monster or a hero in its own way.

#include "Classes/game/fight/ai/AIStage.h"
#include "Classes/game/fight/ai/HeroAI.h"
#include "Classes/game/fight/ai/MonsterAI.h"

class CInstanceAI {
public:
  explicit CInstanceAI(AIStage& stage) : m_stage(stage), m_monsters(stage), m_heroes(stage) {}

  void UpdateInstanceByAI();

private:
  void think(CQStageEntity& fighter);

  AIStage& m_stage;
  MonsterAI m_monsters;
  HeroAI m_heroes;
};
