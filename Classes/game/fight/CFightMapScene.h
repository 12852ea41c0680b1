#pragma once
// A stage fight on a map. Not there yet: it shows its name.

#include "Classes/basic/scene/NamedScene.h"

class CFightMapScene : public NamedScene {};
