#pragma once
// The root of what is on the stage, as large as the design area.

#include "engine/nodes/Node.h"

namespace eng {

class Scene : public Node {
public:
  Scene();
};

}  // namespace eng
