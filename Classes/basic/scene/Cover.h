#pragma once
// Whatever asks for the player's whole attention comes into the scene this way: a story, a new
// module, a guide.

#include "engine/nodes/Node.h"

// Lays it over all else in the running scene, and lifts the fingers: none may go on doing what it did
// below. False in a scene without a top layer.
bool coverScene(eng::Node& cover, int z = 0);
