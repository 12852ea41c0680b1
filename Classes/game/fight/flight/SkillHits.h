#pragma once
// Whom a skill reaches, and what its row's effects do to him: damage, buffs, a pool at his feet.
// Skills calls it at the key frames and contacts of effects, blows and dashes.

#include "Classes/game/fight/Battlefield.h"

class CSkillEffLayer;
class EffectBudget;
class FloorBuffs;
struct SkillCast;

class SkillHits {
public:
  SkillHits(Battlefield& field, EffectBudget& budget, FloorBuffs& floorBuffs)
      : m_field(field), m_budget(budget), m_floorBuffs(floorBuffs) {}

  // --- By an effect on the map
  // Its key frame: everybody in its range.
  void SkillAtkEffect(CSkillEffLayer& effect);
  // Each frame while it acts on contact: the first enemy whom it touches.
  void SkillCollides(CSkillEffLayer& effect);
  void SkillMakeEffect(CSkillEffLayer& effect, CQStageEntity& target);

  // --- By the caster's own body, with the skill that he is casting
  void CloseSkillAtkEffect(CQStageEntity& caster);
  void DashSkillAtk(CQStageEntity& caster);
  void SkillMakeEffect(CQStageEntity& caster, CQStageEntity& target);

private:
  // False when none of the row's effects is meant for the target.
  bool apply(const SkillCast& cast, const eng::Node& source, CQStageEntity& target);
  void hurt(const SkillCast& cast, const eng::Node& source, CQStageEntity& target, double damage);

  Battlefield& m_field;
  EffectBudget& m_budget;
  FloorBuffs& m_floorBuffs;
};
