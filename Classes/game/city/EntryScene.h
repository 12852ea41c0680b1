#pragma once
// The way into the city from outside. Not there yet: it shows its name.

#include "Classes/basic/scene/NamedScene.h"

class EntryScene : public NamedScene {};
