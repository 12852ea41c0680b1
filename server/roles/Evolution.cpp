/*
 * Keeps a hero's evolution skills and lets them grow. Readers get a copy from evolutionSkills,
 * which makes up the first skill from the hero's row when none are stored. Changes go through
 * skillsToChange, which stores that list first, so the first change does not lose the skill he was
 * born with. Learning raises a skill by a level, while training adds experience to the one in use.
 */
#include "server/roles/Evolution.h"

#include <algorithm>

#include "Classes/CfgMaster/EvolutionSkillGrowCfgMaster.h"
#include "Classes/CfgMaster/PlayerInitCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/rules/Evolution.h"
#include "server/Refusal.h"

namespace server {
namespace {

using Skills = vmsg::CSPlayerEvolutionSkillInfo;

constexpr uint64_t kExpOfACast = 10;
constexpr uint32_t kMostCastsOfFight = 50;

void addSkill(Skills& skills, uint32_t startSkill) {
  vmsg::CSEvolutionSkill& skill = *skills.add_skills();
  skill.set_startskillid(startSkill);
  skill.set_level(1);
  skill.set_exp(0);
}

// The result refers to the list in the role, so what is changed through it is kept.
Skills& skillsToChange(Role& role) {
  Skills skills = evolutionSkills(role);
  return *role.mutable_evolution_skills() = std::move(skills);
}

bool hasNextLevel(const vmsg::CSEvolutionSkill& skill) {
  return rules::evolvedSkill(skill.startskillid(), skill.level() + 1) != 0;
}

}  // namespace

// A role stores none until they change.
Skills evolutionSkills(const Role& role) {
  if (role.has_evolution_skills()) return role.evolution_skills();
  Skills skills;
  addSkill(skills, known(the<CPlayerInitCfgMaster>().GetPlayerCfgByID(role.hero())).evolutionid());
  skills.set_useskillidx(0);
  return skills;
}

uint32_t evolutionSkillInUse(const Role& role) {
  const Skills skills = evolutionSkills(role);
  // Refers into the local copy, which must live as long as it is used.
  const vmsg::CSEvolutionSkill& skill = skills.skills(skills.useskillidx());
  const uint32_t evolved = rules::evolvedSkill(skill.startskillid(), skill.level());
  // Without an evolved skill for this level, the start skill itself is used.
  return evolved != 0 ? evolved : skill.startskillid();
}

void learnEvolutionSkill(Role& role, uint32_t startSkill) {
  Skills& skills = skillsToChange(role);
  auto& list = *skills.mutable_skills();
  const auto found = std::ranges::find(list, startSkill, &vmsg::CSEvolutionSkill::startskillid);
  // A skill at its last level stays as it is.
  if (found == list.end()) return addSkill(skills, startSkill);
  if (hasNextLevel(*found)) found->set_level(found->level() + 1);
}

void trainEvolutionSkill(Role& role, uint32_t casts) {
  if (casts == 0) return;
  Skills& skills = skillsToChange(role);
  vmsg::CSEvolutionSkill& skill = *skills.mutable_skills(skills.useskillidx());
  const auto* const growth =
      the<EvolutionSkillGrowCfgMaster>().getEvolutionSkillGrowCfgByID(skill.startskillid());
  if (!growth) return;

  // Casts above 50 do not count. The division drops fractions for one cast, before the casts are
  // multiplied: where growmulti is 1.5 times the base, a cast brings 15, and 60 casts bring 750.
  uint64_t exp = skill.exp() + std::min(casts, kMostCastsOfFight) *
                                   (kExpOfACast * growth->growmulti() / SYSTEM_RATIO_BASE);
  // One fight can bring several levels; the rest of the experience carries over.
  while (hasNextLevel(skill) && exp >= rules::evolutionSkillExp(skill.level())) {
    exp -= rules::evolutionSkillExp(skill.level());
    skill.set_level(skill.level() + 1);
  }
  // This matters at the last level, where the loop stops with experience left: it is held at that
  // level's need.
  skill.set_exp(std::min<uint64_t>(exp, rules::evolutionSkillExp(skill.level())));
}

}  // namespace server
