#pragma once
// The war against the world boss. Not there yet: it shows its name.

#include "Classes/basic/scene/NamedScene.h"

class CBossWarFightScene : public NamedScene {};
