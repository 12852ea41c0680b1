#pragma once
// The scripted first fight of a new role. Not there yet: it shows its name.

#include "Classes/basic/scene/NamedScene.h"

class CFightGuideScene : public NamedScene {};
