#pragma once
// Which class stands behind which scene of the scene table.

#include "Classes/basic/scene/BaseScene.h"

// Null without a row, or when no class is known for its type.
eng::Ref<BaseScene> makeSceneOf(unsigned sceneID);
