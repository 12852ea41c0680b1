#pragma once
// Which skill a fighter that the AI steers would cast now.

#include <cstdint>
#include <optional>

#include "engine/base/Types.h"

class CQStageEntity;

// How far two fighters are apart, to the side and up or down. Neither is below 0.
eng::Point gapBetween(const CQStageEntity& a, const CQStageEntity& b);

namespace CInstanceUtils {

// The skill's id, for a target that is so far away.
std::optional<uint32_t> FindAtkSkill(const CQStageEntity& fighter, eng::Point gap);

}  // namespace CInstanceUtils
