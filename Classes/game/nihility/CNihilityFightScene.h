#pragma once
// A floor of the endless tower. Not there yet: it shows its name.

#include "Classes/basic/scene/NamedScene.h"

class CNihilityFightScene : public NamedScene {};
