#pragma once
// The fight without end. Not there yet: it shows its name.

#include "Classes/basic/scene/NamedScene.h"

class CEndlessFightScene : public NamedScene {};
