#pragma once
// What the skills of a fight do once a fighter's movement has reached its key frame: blows, dashes,
// volleys from the sky, and the effects that fly or stand on the map. The scene passes its
// fighters' events on, and calls the two updates once per frame.

#include <memory>
#include <string_view>

#include "Classes/game/fight/Battlefield.h"
#include "Classes/game/fight/flight/SkillHits.h"
#include "Classes/game/fight/rules/Cadence.h"

class Skills {
public:
  Skills(Battlefield& field, EffectBudget& budget, FloorBuffs& floorBuffs);
  ~Skills();

  // --- What fighters raise
  // A monster begins a skill: it aims at where the hero stands now.
  void handleEnemySkillActionEvent();
  // SKILL_CAST_FRAME
  void SkillEffCastLogic(CQStageEntity& caster);
  // ATK_ACTION_KEY_FRAME
  void handleCloseAtkKeyFrameEvent(CQStageEntity& attacker);

  // --- The frame
  void updateSkillEffPos(float seconds);
  // Those who dash hit whom they run into.
  void updateMoveEntities();

  void clearAllSkills();

  const LiveList<CSkillEffLayer>& getSkills() const { return m_effects; }

private:
  // Ground strikes that are still to be announced, one after the other.
  struct Volley;

  void castOnTargets(const SkillCast& cast, CQStageEntity& caster);
  void castEffect(const SkillCast& cast, CQStageEntity& caster);
  void dash(const SkillCast& cast, CQStageEntity& caster);
  void skillRandFlyToGroud(const SkillCast& cast);
  void skillStepUpdate(float seconds);
  void SkillRandOnGround(const CSkillEffLayer& warning);
  std::vector<CQStageEntity*> targetsOf(const SkillCast& cast, eng::Point around);

  void add(CSkillEffLayer& effect);
  void remove(CSkillEffLayer& effect);
  void handleSkillEffEvent(CSkillEffLayer& effect, std::string_view event);
  void handleSkillEffAtkFrame(CSkillEffLayer& effect);
  void handleSkillEffSpawnFrame(const CSkillEffLayer& carrier);

  Battlefield& m_field;
  SkillHits m_hits;
  LiveList<CSkillEffLayer> m_effects;
  LiveList<CQStageEntity> m_dashing;
  Cadence m_dashCadence{6};
  std::unique_ptr<Volley> m_volley;
  eng::Point m_enemySkillPoint;
};
