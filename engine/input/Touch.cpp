/*
 * Hands each finger to the handlers that claim it. began() asks them in order and stores the
 * claims with the finger; moved(), ended() and cancelled() then reach only those claimants through
 * tell(). Handlers may add or remove others, or themselves, while they are called, so claims are
 * numbers looked up afresh and not pointers into the entries. A Keep holds a counted handler
 * during its call.
 */
#include "engine/input/Touch.h"

#include <algorithm>

#include "engine/base/Object.h"

namespace eng {

struct TouchDispatcher::State {
  struct Entry {
    TouchHandler* handler;
    // Null for a handler that is not an Object.
    Object* object;  // the handler again, where it is counted
    int priority;
    bool swallow;
    uint64_t order;
  };
  struct Finger {
    Touch touch;
    std::vector<uint64_t> claims;  // the entries' orders: a handler that registers anew is another
  };

  std::vector<Entry> entries;
  std::vector<Finger> fingers;
  uint64_t lastOrder = 0;

  Entry* find(const TouchHandler& handler) {
    const auto found = std::find_if(entries.begin(), entries.end(),
                                    [&](const Entry& entry) { return entry.handler == &handler; });
    return found == entries.end() ? nullptr : &*found;
  }
  Entry* find(uint64_t order) {
    const auto found = std::find_if(entries.begin(), entries.end(),
                                    [&](const Entry& entry) { return entry.order == order; });
    return found == entries.end() ? nullptr : &*found;
  }
  std::vector<Finger>::iterator find(int finger) {
    return std::find_if(fingers.begin(), fingers.end(),
                        [finger](const Finger& held) { return held.touch.finger == finger; });
  }
  // Who is to be asked for a new finger, in order.
  std::vector<uint64_t> inOrder() {
    // Entries with priorities 0, 0 and -5, registered as 1, 2 and 3, are asked as 3, 2, 1. Sorting
    // at each new finger lets setPriority() work without sorting itself. The numbers are returned
    // as a copy, so the list may change during the asking.
    std::sort(entries.begin(), entries.end(), [](const Entry& a, const Entry& b) {
      return a.priority != b.priority ? a.priority < b.priority : a.order > b.order;
    });
    std::vector<uint64_t> orders;
    for (const Entry& entry : entries) orders.push_back(entry.order);
    return orders;
  }
  // Calls each of these handlers that is still there.
  void tell(const Finger& finger, void (TouchHandler::*phase)(const Touch&)) {
    // The number is looked up again before each call, because an earlier handler may have removed
    // this one.
    for (const uint64_t order : finger.claims) {
      const Entry* const entry = find(order);
      if (!entry) continue;
      const Keep kept(entry->object);
      (entry->handler->*phase)(finger.touch);
    }
  }
};

TouchHandler::~TouchHandler() { touches().remove(*this); }

TouchDispatcher::TouchDispatcher() : m_state(std::make_unique<State>()) {}
TouchDispatcher::~TouchDispatcher() = default;

void TouchDispatcher::add(TouchHandler& handler, int priority, bool swallow) {
  // Adding again is a new registration: held fingers are cancelled, and the new number puts the
  // handler first among equals.
  remove(handler);
  m_state->entries.push_back(
      {&handler, dynamic_cast<Object*>(&handler), priority, swallow, ++m_state->lastOrder});
}

void TouchDispatcher::remove(TouchHandler& handler) {
  const State::Entry* const entry = m_state->find(handler);
  if (!entry) return;
  const Keep kept(entry->object);
  // Copied before the erase, which leaves the entry pointer useless.
  const uint64_t order = entry->order;
  m_state->entries.erase(m_state->entries.begin() + (entry - m_state->entries.data()));
  // By index: what is cancelled may touch the list of fingers.
  for (size_t i = 0; i < m_state->fingers.size(); ++i) {
    State::Finger& finger = m_state->fingers[i];
    // The claim goes before the call, so the handler is not told twice. It gets a copy of the
    // touch, since the list may change under the reference.
    if (std::erase(finger.claims, order) > 0) handler.touchCancelled(Touch(finger.touch));
  }
}

bool TouchDispatcher::has(const TouchHandler& handler) const { return m_state->find(handler); }

void TouchDispatcher::setSwallow(const TouchHandler& handler, bool swallow) {
  if (State::Entry* const entry = m_state->find(handler)) entry->swallow = swallow;
}

bool TouchDispatcher::swallow(const TouchHandler& handler) const {
  const State::Entry* const entry = m_state->find(handler);
  return entry && entry->swallow;
}

void TouchDispatcher::setPriority(const TouchHandler& handler, int priority) {
  if (State::Entry* const entry = m_state->find(handler)) entry->priority = priority;
}

int TouchDispatcher::priority(const TouchHandler& handler) const {
  const State::Entry* const entry = m_state->find(handler);
  return entry ? entry->priority : 0;
}

void TouchDispatcher::began(int finger, Point at) {
  cancelled(finger);  // its end was lost
  // Start, previous and current are all the same point at first.
  State::Finger held{{finger, at, at, at}, {}};
  for (const uint64_t order : m_state->inOrder()) {
    const State::Entry* entry = m_state->find(order);
    if (!entry) continue;
    const Keep kept(entry->object);
    if (!entry->handler->touchBegan(held.touch)) continue;
    held.claims.push_back(order);
    // Looked up again: touchBegan() may have changed the entries or its own swallowing, and the
    // value after the call counts.
    entry = m_state->find(order);
    if (entry && entry->swallow) break;
  }
  m_state->fingers.push_back(std::move(held));
}

void TouchDispatcher::moved(int finger, Point to) {
  const auto found = m_state->find(finger);
  if (found == m_state->fingers.end()) return;
  found->touch.previous = found->touch.current;
  found->touch.current = to;
  // Tells from a copy, because a handler may end or cancel fingers and so move or erase the stored
  // one.
  m_state->tell(State::Finger(*found), &TouchHandler::touchMoved);
}

void TouchDispatcher::ended(int finger, Point at) {
  const auto found = m_state->find(finger);
  if (found == m_state->fingers.end()) return;
  // The finger leaves the list before anyone is told, so isHeld() is already false inside
  // touchEnded().
  State::Finger held = std::move(*found);
  m_state->fingers.erase(found);
  held.touch.previous = held.touch.current;
  held.touch.current = at;
  m_state->tell(held, &TouchHandler::touchEnded);
}

// The handlers get the last known points, as there is no new one.
void TouchDispatcher::cancelled(int finger) {
  const auto found = m_state->find(finger);
  if (found == m_state->fingers.end()) return;
  const State::Finger held = std::move(*found);
  m_state->fingers.erase(found);
  m_state->tell(held, &TouchHandler::touchCancelled);
}

// Ends because cancelled() takes the finger off the list before it calls anyone.
void TouchDispatcher::cancelAll() {
  while (!m_state->fingers.empty()) cancelled(m_state->fingers.back().touch.finger);
}

bool TouchDispatcher::isHeld(int finger) const {
  const auto found = m_state->find(finger);
  // remove() can empty the claims of a finger that is still down.
  return found != m_state->fingers.end() && !found->claims.empty();
}

TouchDispatcher& touches() {
  static auto* const instance = new TouchDispatcher;
  return *instance;
}

}  // namespace eng
