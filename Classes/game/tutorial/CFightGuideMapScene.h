#pragma once
// The second lesson, on a map. Not there yet: it shows its name.

#include "Classes/basic/scene/NamedScene.h"

class CFightGuideMapScene : public NamedScene {};
