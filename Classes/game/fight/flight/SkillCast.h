#pragma once
// One cast of a skill: its row, and its caster as he was at that moment. Everything that comes of
// the cast carries a copy, and so hits as hard as he was then, even when he is gone.

#include <optional>

#include "Classes/CfgDescCpp/SkillCfg.pb.h"
#include "Classes/basic/tool/Watched.h"
#include "Classes/game/fight/rules/Damage.h"

class CQStageEntity;

// The TriggerType of SkillCfg: what happens at the key frame of the cast.
enum class Trigger : uint32_t {
  AREA = 1,             // ahead on the ground; hurts within the row's area
  BLAST = 2,            // flies ahead, and bursts on the first whom it touches
  CARRIER = 3,          // rises, and lets out one chaser for each target
  CHASERS = 4,          // fan out, and each chases a target
  BLOW = 5,             // on the nearest enemy in reach
  AURA = 6,             // on the caster; acts on him at its key frame
  MUZZLE = 7,           // at the gun; hurts whom it touches in the caster's lane
  BEAM = 8,             // the same, stretched to the screen's edge
  AHEAD = 9,            // ahead on the ground; hurts whom it touches
  SELF = 10,            // acts on the caster at once
  ON_TARGETS = 12,      // comes down on each target
  THROWN_TRAP = 13,     // lands, and waits for an enemy
  MID_SCREEN = 14,      // hurts within the row's area
  AIMED = 15,           // flies to where the hero stood, and bursts there
  DASH = 16,            // the caster runs through his enemies
  GROUND_STRIKES = 17,  // around the hero, each after a warning
  GROUND_STRIKES_TOO = 18,
  FOLLOW_UP = 19,  // the caster goes on with the row's NextAction
  MISSILE = 20,    // flies ahead until it touches somebody
  THROWN = 21,     // bursts on whom it touches, or on the ground
  LEAP = 22,       // the caster jumps at where the hero stood, and strikes
};

struct SkillCast {
  using Row = com::cfg::vo::SkillCfg;

  // Of the skill that he is casting now; nothing when there is none.
  static std::optional<SkillCast> of(CQStageEntity& caster);

  Trigger trigger() const { return static_cast<Trigger>(skill->triggertype()); }

  const Row* skill;
  Watched<CQStageEntity> owner;
  uint32_t party;
  float facing;
  CEntityFightInfoBrief brief;
  uint32_t roleType;
};
