/*
 * Keeps a shared list of listeners for each key and calls them in turn. Listeners may register,
 * remove themselves or drop the whole key during a call, so Event holds on to the list and checks
 * after each call whether it is still the current one.
 */
#include "Classes/event/CQEventMgr.h"

#include <algorithm>

void CQEventMgr::RegEventListener(const std::string& key, CQEventHandlerObj handler) {
  std::shared_ptr<Listeners>& listeners = m_listeners[key];
  if (!listeners) listeners = std::make_shared<Listeners>();
  // Dead listeners go before the search, or one of them could keep out a new target with the same
  // member function.
  std::erase_if(*listeners, std::mem_fn(&CQEventHandlerObj::isTargetGone));
  if (std::find(listeners->begin(), listeners->end(), handler) == listeners->end())
    listeners->push_back(std::move(handler));
}

void CQEventMgr::RemoveEventListenser(const std::string& key, const CQEventHandlerObj& handler) {
  const auto entry = m_listeners.find(key);
  if (entry == m_listeners.end()) return;
  Listeners& listeners = *entry->second;
  const auto found = std::find(listeners.begin(), listeners.end(), handler);
  if (found != listeners.end()) listeners.erase(found);
  if (listeners.empty()) m_listeners.erase(entry);
}

void CQEventMgr::RemoveEventListener(const std::string& key) { m_listeners.erase(key); }

void CQEventMgr::Event(eng::Object* sender, const std::string& key) {
  const auto entry = m_listeners.find(key);
  if (entry == m_listeners.end()) return;
  const std::shared_ptr<Listeners> listeners = entry->second;
  for (size_t i = 0; i < listeners->size(); ++i) {
    // A copy, since a listener that registers another may move the vector's elements while this
    // one runs.
    const CQEventHandlerObj handler = (*listeners)[i];
    handler(key, sender);
    if (i + 1 >= listeners->size()) return;
    const auto now = m_listeners.find(key);
    // The key was removed, or removed and made anew: the remaining listeners of the old list are
    // not called.
    if (now == m_listeners.end() || now->second != listeners) return;
  }
}
