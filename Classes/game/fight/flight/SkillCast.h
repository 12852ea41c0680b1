#pragma once
// One cast of a skill: its row, and its caster as he was at that moment. Everything that comes of
// the cast carries a copy, and so hits as hard as he was then, even when he is gone.

#include <optional>

#include "Classes/CfgDescCpp/SkillCfg.pb.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/tool/Watched.h"
#include "Classes/game/fight/rules/Damage.h"

class CQStageEntity;

struct SkillCast {
  using Row = com::cfg::vo::SkillCfg;

  // Of the skill that he is casting now; nothing when there is none.
  static std::optional<SkillCast> of(CQStageEntity& caster);

  SKILL_TRIGGER_TYPE trigger() const {
    return static_cast<SKILL_TRIGGER_TYPE>(skill->triggertype());
  }

  const Row* skill;
  Watched<CQStageEntity> owner;
  uint32_t party;
  float facing;
  CEntityFightInfoBrief brief;
  uint32_t roleType;
};
