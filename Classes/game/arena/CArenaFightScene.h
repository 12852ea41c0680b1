#pragma once
// A fight against another player's hero. Not there yet: it shows its name.

#include "Classes/basic/scene/NamedScene.h"

class CArenaFightScene : public NamedScene {};
