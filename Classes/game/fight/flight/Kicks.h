#pragma once
// The hero's kick, for enemies that stand too near to be shot.

#include "Classes/basic/tool/LiveList.h"

class CQStageEntity;

namespace CInstanceUtils {

// Starts the kick when an enemy stands close before the hero whom it can knock down.
void HandleTryKickEvent(CQStageEntity& hero, LiveList<CQStageEntity>& fighters);
// The kick has reached its key frame: knocks down all enemies who stand close before him.
void HandleKickEvent(CQStageEntity& kicker, LiveList<CQStageEntity>& fighters);

}  // namespace CInstanceUtils
