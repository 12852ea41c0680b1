#pragma once
// The gold floor of the endless tower. Not there yet: it shows its name.

#include "Classes/basic/scene/NamedScene.h"

class CNihilityGoldScene : public NamedScene {};
