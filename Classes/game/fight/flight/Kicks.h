#pragma once
// The hero's answer to enemies that stand too near to be shot.

#include "Classes/basic/tool/LiveList.h"

class CQStageEntity;

namespace CInstanceUtils {

// The hero lifts his boot when an enemy whom it would throw stands close before him,
void HandleTryKickEvent(CQStageEntity& hero, LiveList<CQStageEntity>& fighters);
// and at the movement's key frame all who stand there are knocked down.
void HandleKickEvent(CQStageEntity& kicker, LiveList<CQStageEntity>& fighters);

}  // namespace CInstanceUtils
