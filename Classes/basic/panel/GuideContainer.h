#pragma once
// A panel that the step-by-step guide points into.

#include <string>

namespace eng {
class Node;
}

class GuideContainer {
public:
  virtual ~GuideContainer() = default;
  // The node that a step of that name points at; null when there is none now.
  virtual eng::Node* getGuideNodeByName(const std::string& name) = 0;
};
