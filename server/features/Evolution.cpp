// The hero's evolution, step by step, and the choice among the skills that it brings.
#include "server/roles/Evolution.h"

#include "Classes/rules/Evolution.h"
#include "server/Feature.h"
#include "server/roles/Awards.h"

namespace server {
namespace {

vmsg::CSPlayerRespond& answer(Call& call) { return *call.reply().mutable_playerrespond(); }

void queryEvolution(Call& call) {
  answer(call).mutable_queryevolution_rsp()->set_evolutionid(call.role().evolution());
}

void evolve(Call& call) {
  Role& role = call.role();
  // Steps are taken one at a time: at step 3 the row of step 4 is looked up. Past the last step
  // there is no row, and the refusal says that the hero has it already.
  const auto& step = known(rules::evolutionStep(role.evolution() + 1), Reason::HAVE_ALREADY);
  require(role.player().level() >= step.needlevel(), Reason::LEVEL);
  // Coins and stones go in one call, after the level was checked and before the step is recorded.
  take(role, {coins(step.needcoin()), item(rules::powerStone(), step.needpowerstone())});
  role.set_evolution(step.evolutionid());
  // A skill id of 0 marks a step that brings no skill.
  if (step.skillid() != 0) learnEvolutionSkill(role, step.skillid());
  answer(call).mutable_evolution_rsp()->set_evolutionid(role.evolution());
}

void querySkills(Call& call) {
  *answer(call).mutable_queryevolutionskill_rsp() = evolutionSkills(call.role());
}

void chooseSkill(Call& call) {
  // Kept signed, so that the check below can catch a negative index.
  const int index = call.request.playerrequest().changeevolutionskill_rqst().useskillidx();
  vmsg::CSPlayerEvolutionSkillInfo skills = evolutionSkills(call.role());
  // A hero without skills has a size of 0, so no index passes. The choice is made on a copy, which
  // is stored only after this check.
  require(index >= 0 && index < skills.skills_size());
  skills.set_useskillidx(index);
  *call.role().mutable_evolution_skills() = skills;
  answer(call).mutable_changeevolutionskill_rsp()->set_useskillidx(static_cast<uint32_t>(index));
}

constexpr Command kCommands[] = {
    {vmsg::CMD_PLAYER_QUERY_EVOLUTION, queryEvolution},
    {vmsg::CMD_PLAYER_EVOLVE, evolve},
    {vmsg::CMD_PLAYER_QUERY_EVOLUTION_SKILLS, querySkills},
    {vmsg::CMD_PLAYER_CHANGE_EVOLUTION_SKILL, chooseSkill},
};

}  // namespace

Feature evolutionFeature() { return {.commands = kCommands}; }

}  // namespace server
