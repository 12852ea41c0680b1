#pragma once
// The stage as text, one line per node: type, name, tag, place, size, switches, text, picture,
// current movement. The same between runs, so that tests can compare it.

#include <string>

#include "engine/nodes/Node.h"

namespace eng {

std::string dumpTree(const Node& root);

}  // namespace eng
