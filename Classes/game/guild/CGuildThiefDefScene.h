#pragma once
// The guild's defence against thieves. Not there yet: it shows its name.

#include "Classes/basic/scene/NamedScene.h"

class CGuildThiefDefScene : public NamedScene {};
