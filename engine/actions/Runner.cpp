#include "engine/actions/Runner.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/nodes/Node.h"

namespace eng {

void ActionRunner::run(Node& node, Action* action) {
  const bool busy = std::any_of(m_entries.begin(), m_entries.end(), [action](const Entry& entry) {
    return entry.node && entry.action == action;
  });
  ENG_ASSERT(!busy, "the action already runs");
  if (busy) return;
  m_entries.push_back({&node, action});
  action->start(node);
}

Action* ActionRunner::end(Entry& entry) {
  entry.node = nullptr;
  m_hasEnded = true;
  return entry.action;
}

// Entries keep their place while actions run; the stopped action itself may be the one that asks.
void ActionRunner::stopAll(const Node& node) {
  for (size_t i = 0; i < m_entries.size(); ++i) {
    if (m_entries[i].node != &node) continue;
    const Ref<Action> action = end(m_entries[i]);
    action->stop();
  }
  sweep();
}

size_t ActionRunner::count(const Node& node) const {
  return static_cast<size_t>(std::count_if(m_entries.begin(), m_entries.end(),
                                           [&](const Entry& e) { return e.node == &node; }));
}

void ActionRunner::advance(float seconds) {
  if (m_advancing) return;
  m_advancing = true;
  const size_t count = m_entries.size();  // what starts meanwhile begins with the next frame
  for (size_t i = 0; i < count; ++i) {
    Node* const node = m_entries[i].node;
    if (!node || !node->onStage() || node->isPaused()) continue;
    const Keep kept(node);
    const Ref<Action> action = m_entries[i].action;
    const bool ended = action->advance(seconds) >= 0;
    if (!ended || !m_entries[i].node) continue;
    end(m_entries[i]);
    action->stop();
  }
  m_advancing = false;
  sweep();
}

void ActionRunner::sweep() {
  if (m_advancing || !m_hasEnded) return;
  m_hasEnded = false;
  // The last reference to an action may let go of nodes, which come back here: it goes last.
  std::vector<Ref<Action>> ended;
  size_t kept = 0;
  for (Entry& entry : m_entries) {
    if (entry.node)
      std::swap(m_entries[kept++], entry);
    else
      ended.push_back(std::move(entry.action));
  }
  m_entries.resize(kept);
}

ActionRunner& actionRunner() {
  static auto* const instance = new ActionRunner;
  return *instance;
}

}  // namespace eng
