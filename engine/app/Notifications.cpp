/*
 * Keeps observers in one list, in the order they came, and calls those with a matching name from
 * inside post(). Handlers may observe, stop or post again while they run. Therefore stopping only
 * empties a handler, and the entries are erased once no post is running.
 */
#include "engine/app/Notifications.h"

#include <algorithm>
#include <vector>

namespace eng {

struct Notifications::Observers {
  struct Observer {
    std::string name;
    const Object* object;
    Handler<Object*> handler;
  };
  std::vector<Observer> all;
  // A count and not a flag, since posts nest: only when the outermost one ends may entries move.
  int posting = 0;

  // While a post runs everybody keeps their place; who has left has no handler.
  void stopWhere(const std::function<bool(const Observer&)>& condition) {
    for (Observer& observer : all) {
      if (condition(observer)) observer.handler = nullptr;
    }
    sweep();
  }
  void sweep() {
    if (posting == 0)
      std::erase_if(all, [](const Observer& observer) { return !observer.handler; });
  }
};

Notifications::Notifications() : m_observers(std::make_unique<Observers>()) {}
Notifications::~Notifications() = default;

void Notifications::observe(std::string_view name, OwnedHandler<Object*> handler) {
  const Object* const object = handler.target();
  // An entry without a handler does not count, so an object that stopped during a post can observe
  // again at once. Handlers without an object are never taken for the same.
  const auto same = [&](const Observers::Observer& known) {
    return object && known.object == object && known.name == name && known.handler;
  };
  m_observers->sweep();  // else the dead would pile up for as long as nothing is posted
  auto& all = m_observers->all;
  if (!handler || std::any_of(all.begin(), all.end(), same)) return;
  all.push_back({std::string(name), object, std::move(handler)});
}

void Notifications::stop(const Object& observer, std::string_view name) {
  m_observers->stopWhere([&](const Observers::Observer& known) {
    return known.object == &observer && known.name == name;
  });
}

void Notifications::post(std::string_view name, Object* object) {
  const Keep carried(object);
  ++m_observers->posting;
  const size_t count = m_observers->all.size();  // who comes meanwhile waits for the next post
  for (size_t i = 0; i < count; ++i) {
    if (m_observers->all[i].name != name) continue;
    // A copy, because the handler may add observers, which can move the whole vector, or stop
    // itself, which empties the entry.
    const Handler<Object*> handler = m_observers->all[i].handler;
    handler(object);
  }
  --m_observers->posting;
  m_observers->sweep();
}

Notifications& notifications() {
  static auto* const instance = new Notifications;
  return *instance;
}

}  // namespace eng
