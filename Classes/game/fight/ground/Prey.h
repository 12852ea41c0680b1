#pragma once
// On whom the traps, pickups and pools on the ground act.

#include <cstdint>

class Battlefield;
class CBaseSceneItem;
class CQStageEntity;

// By the TargetType of its row: the side that laid it, the other side, or the hero. Never the dead.
bool isPrey(const CBaseSceneItem& thing, uint32_t targetType, const CQStageEntity& fighter,
            Battlefield& field);

// Whether this row of BuffCfg does harm, and the fighter can not be harmed now.
bool isSpared(const CQStageEntity& fighter, uint32_t buff);
