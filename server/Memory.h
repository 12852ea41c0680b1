#pragma once
// What features keep while the server runs, one object of each type, made when it is first asked
// for. A refusal does not undo it: check and pay first, change it last. Saving comes later still:
// what must not outlive its failure is changed behind Turn::guardMemory().
//   struct Purchases { int relives = 0; };
//   ++call.session.memory.of<Purchases>().relives;

#include <any>
#include <typeindex>
#include <unordered_map>

namespace server {

class Memory {
public:
  template <class State>
  State& of() {
    std::any& state = m_states[typeid(State)];
    if (!state.has_value()) state.emplace<State>();
    return *std::any_cast<State>(&state);
  }

private:
  std::unordered_map<std::type_index, std::any> m_states;
};

}  // namespace server
