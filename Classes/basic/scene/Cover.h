#pragma once
// Lays a node over the whole running scene. Stories, new modules and guides are shown this way.

#include "engine/nodes/Node.h"

// Touches that have begun are cancelled, so that nothing below goes on. False in a scene without a
// top layer.
bool coverScene(eng::Node& cover, int z = 0);
