#pragma once
// Reads the topmost screen as a proofreader would. It tells of each text that has more lines than
// room, breaks a word, leaves its button, its frame or the screen, is cut off, or lies over another
// text or a button. What moves, and what stands on a map, is left alone. Game::savePicture()
// fails the test for each such flaw.

#include <string>
#include <vector>

#include "engine/nodes/Node.h"

namespace kit {

// One line for each flaw. The scene must have been drawn: lists lay themselves out then.
std::vector<std::string> proofread(const eng::Node& scene);

}  // namespace kit
