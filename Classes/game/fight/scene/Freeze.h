#pragma once
// Rests a whole tree of nodes, and later wakes exactly those again: what rested before, for a
// reason of its own, rests on.

#include <vector>

#include "engine/nodes/Node.h"

class Freeze {
public:
  void hold(eng::Node& root) {
    if (!root.isPaused()) {
      root.pause();
      m_held.emplace_back(&root);
    }
    for (eng::Node* const child : root.children()) hold(*child);
  }

  void release() {
    for (eng::Node* const node : m_held) node->resume();
    m_held.clear();
  }

private:
  std::vector<eng::Ref<eng::Node>> m_held;
};
