#pragma once
// Plays effects: the animated figures in the folder "effect/". Some play once and remove
// themselves, others play until they are removed.
//
//   loadEffect(kGlow);
//   playForever(*m_button, kGlow, {}, 0);

#include <string_view>

#include "engine/armature/Armature.h"

void loadEffect(const std::string& name);
void unloadEffect(const std::string& name);

// Adds the figure, plays the movement once, and removes it again before it calls the handler. Null
// when the figure or its movement is missing: then the handler is called at once.
eng::Armature* playOnce(eng::Node& parent, std::string_view figure, eng::Point place, int z,
                        eng::Handler<> then = {}, std::string_view movement = "fly");

// Adds the figure, which plays "fly" again and again.
eng::Armature& playForever(eng::Node& parent, std::string_view figure, eng::Point place, int z);
