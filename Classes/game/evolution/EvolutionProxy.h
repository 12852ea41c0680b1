#pragma once
// Asks the server about the hero's evolution and its skills.

#include "Classes/basic/net/QBaseProxy.h"

class EvolutionProxy : public QBaseProxy {
public:
  EvolutionProxy();

  void sendQueryEvolutionInfoRqst() { request(vmsg::CMD_PLAYER_QUERY_EVOLUTION); }
  void sendQueryEvolutionSkillInfoRqst() { request(vmsg::CMD_PLAYER_QUERY_EVOLUTION_SKILLS); }
  // Takes the next step.
  void sendEvolutionSkillRqst() { request(vmsg::CMD_PLAYER_EVOLVE); }
  void sendChangeEvolutionSkillRqst(int index);
};
