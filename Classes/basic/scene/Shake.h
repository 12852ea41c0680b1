#pragma once
// Lets a layer of a scene tremble, as under a heavy blow.

#include "Classes/basic/scene/BaseScene.h"

namespace CInstanceUtils {

// By at most so many points to each side. Shakes may overlap, and the layer may move meanwhile: it
// ends where it would have been without them.
void ShakeScene(BaseScene* scene, float seconds, float strength, ELayerID layer = LAYER_ID_GAME);

}  // namespace CInstanceUtils
