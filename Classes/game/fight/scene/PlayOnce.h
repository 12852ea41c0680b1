#pragma once
// Effects that show themselves and go, or stay until they are removed.

#include <string_view>

#include "engine/armature/Armature.h"

// Adds the figure, plays the movement once, and removes it again before it calls the handler. Null
// when the figure or its movement is missing: then the handler is called at once.
eng::Armature* playOnce(eng::Node& parent, std::string_view figure, eng::Point place, int z,
                        eng::Handler<> then = {}, std::string_view movement = "fly");

// Adds the figure, which plays "fly" again and again.
eng::Armature& playForever(eng::Node& parent, std::string_view figure, eng::Point place, int z);
