#pragma once
// The co-operative defence. Not there yet: it shows its name.

#include "Classes/basic/scene/NamedScene.h"

class GuardActScene : public NamedScene {};
