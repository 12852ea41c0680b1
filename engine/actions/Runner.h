#pragma once
// Runs the actions of all nodes, in the order in which they were started. Node::run() and its
// neighbours lead here. Actions rest while their node is paused or off the stage.

#include <vector>

#include "engine/actions/Action.h"

namespace eng {

class ActionRunner {
public:
  void run(Node& node, Action* action);
  void stopAll(const Node& node);
  size_t count(const Node& node) const;

  void advance(float seconds);

private:
  struct Entry {
    Node* node = nullptr;  // null once the action has ended
    Ref<Action> action;
  };
  Action* end(Entry& entry);
  void sweep();

  std::vector<Entry> m_entries;
  bool m_hasEnded = false;
  bool m_advancing = false;
};

ActionRunner& actionRunner();

}  // namespace eng
