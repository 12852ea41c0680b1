#pragma once
// The guild's cleaning fight. Not there yet: it shows its name.

#include "Classes/basic/scene/NamedScene.h"

class CGuildBalkCleanScene : public NamedScene {};
