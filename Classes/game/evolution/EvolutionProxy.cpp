/*
 * Binds the evolution's replies to the handlers of EvolutionControl and fills in the one request
 * that carries a value.
 */
#include "Classes/game/evolution/EvolutionProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/evolution/EvolutionControl.h"

namespace {

// The proxy is a member of EvolutionControl and is constructed along with it, so the control must
// be reached when a reply comes, not in the constructor.
EvolutionControl& evolution() { return the<EvolutionControl>(); }

}  // namespace

EvolutionProxy::EvolutionProxy() {
  using namespace vmsg;
  listen({
      REPLY(CMD_PLAYER_EVOLVE, playerrespond, evolution_rsp, evolution().onEvolved),
      REPLY(CMD_PLAYER_CHANGE_EVOLUTION_SKILL, playerrespond, changeevolutionskill_rsp,
            evolution().onSkillChosen),
      REPLY(CMD_PLAYER_QUERY_EVOLUTION, playerrespond, queryevolution_rsp, evolution().onEvolution),
      REPLY(CMD_PLAYER_QUERY_EVOLUTION_SKILLS, playerrespond, queryevolutionskill_rsp,
            evolution().onSkills),
  });
}

// The index is the skill's place in the server's list, counted from 0.
void EvolutionProxy::sendChangeEvolutionSkillRqst(int index) {
  request(vmsg::CMD_PLAYER_CHANGE_EVOLUTION_SKILL)
      ->mutable_playerrequest()
      ->mutable_changeevolutionskill_rqst()
      ->set_useskillidx(index);
}
