#pragma once
// Whom a blow, a skill or a piece of ground is meant for, and whom it reaches.

#include <cstdint>
#include <vector>

#include "Classes/basic/tool/LiveList.h"
#include "engine/base/Types.h"

class CQStageEntity;

namespace CInstanceUtils {

// The type is a SKILL_EFFECT_TARGET_TYPE.
bool IsTargetType(uint32_t type, uint32_t ownParty, uint32_t targetParty, bool isSelf);

// The first living ones of that party within the radius. A count of 0 takes all.
std::vector<CQStageEntity*> GetSomeTargets(eng::Point point, uint32_t party,
                                           const LiveList<CQStageEntity>& fighters, size_t count,
                                           float radius);

// Whether a close blow lands. The range is how far above or below the defender may stand.
bool DoTwoEntityCollide(const CQStageEntity& attacker, const CQStageEntity& defender, float yRange);

}  // namespace CInstanceUtils
