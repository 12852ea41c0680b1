#pragma once
// A hero's evolution skills: the one that he was born with and those that his evolution has
// brought. The one in use grows with each cast.

#include "server/Role.pb.h"

namespace server {

// Never empty, and the index names one of them.
vmsg::CSPlayerEvolutionSkillInfo evolutionSkills(const Role& role);

// Its row of SkillCfg.
uint32_t evolutionSkillInUse(const Role& role);

// A new one begins at level 1; one that the hero has gains a level.
void learnEvolutionSkill(Role& role, uint32_t startSkill);

// After a fight, with as many casts as the client reports.
void trainEvolutionSkill(Role& role, uint32_t casts);

}  // namespace server
