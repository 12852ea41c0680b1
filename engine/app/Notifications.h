#pragma once
// Posts named events to whoever observes them, at once and in the order of observing.

#include <string>
#include <string_view>

#include "engine/base/Handler.h"

namespace eng {

class Notifications {
public:
  Notifications();
  ~Notifications();

  // The handler gets the object that was posted, which may be null. The same object observes a name
  // once, however often it asks.
  void observe(std::string_view name, OwnedHandler<Object*> handler);
  void stop(const Object& observer, std::string_view name);
  void post(std::string_view name, Object* object = nullptr);

private:
  struct Observers;
  std::unique_ptr<Observers> m_observers;
};

Notifications& notifications();

}  // namespace eng
