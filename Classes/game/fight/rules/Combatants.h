#pragma once
// What the rules of hits and damage read of a fighter.

#include "Classes/game/fight/rules/Damage.h"
#include "Classes/game/fight/rules/HitPart.h"

class CQStageEntity;

namespace CInstanceUtils {

CEntityFightInfoBrief BuildEntityFightInfoBrief(const CQStageEntity& attacker);

}  // namespace CInstanceUtils

Defence defenceOf(const CQStageEntity& fighter, const CEntityFightInfoBrief& against);

// Its bone "hurt", or else the one that is named after its movement.
HitPart hurtPartOf(const CQStageEntity& fighter);

// Whom those of this party look for when they seek a target.
uint32_t otherParty(uint32_t party);
