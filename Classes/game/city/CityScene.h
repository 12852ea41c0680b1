#pragma once
// The shared city: entries to everything, and other players. Not there yet: it shows its name.

#include "Classes/basic/scene/NamedScene.h"

class CityScene : public NamedScene {};
