#pragma once
// What features keep while the server runs, one object of each type, made when it is first asked
// for. A refusal does not undo it: check and pay first, change it last.
//   struct Purchases { int relives = 0; };
//   ++call.session.memory.of<Purchases>().relives;

#include <memory>
#include <typeindex>
#include <unordered_map>

namespace server {

class Memory {
public:
  template <class State>
  State& of() {
    std::shared_ptr<void>& state = m_states[typeid(State)];
    if (!state) state = std::make_shared<State>();
    return *static_cast<State*>(state.get());
  }

private:
  std::unordered_map<std::type_index, std::shared_ptr<void>> m_states;
};

}  // namespace server
