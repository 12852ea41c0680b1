#pragma once
// Where skills go: functions of places and distances.

#include <cstdint>
#include <vector>

#include "engine/base/Types.h"

// Where the chaser with this index turns on its target, from above the caster's head. They fan out
// to the left and to the right in turn.
eng::Point fanOffset(uint32_t index, uint32_t count);

// Where ground strikes come down: the first on the hero, the others by chance within the range to
// his left and then to his right, anywhere up and down the walk area.
std::vector<eng::Point> getSkillAttackPos(eng::Point hero, uint32_t count, uint32_t range,
                                          const eng::Rect& walkArea);

namespace CInstanceSkillUtils {

// How far a dash gets before the stage ends. The front is the x of the side that the fighter faces.
float GetSkillAtkDis(float front, float facing, float length, const eng::Rect& stage);

// The way back from the point to the fighter, as far as a leap can reach.
eng::Point GetSkillAtPos(eng::Point fighter, eng::Point point, eng::Size reach);

}  // namespace CInstanceSkillUtils
