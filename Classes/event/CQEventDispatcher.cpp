/*
 * Joins an event's name and the sender's number into one key, such as "die_17", and passes it to
 * the one CQEventMgr that all senders share. The number keeps listeners of one sender from hearing
 * another. Each sender remembers the keys it was listened to by, and its destructor removes them
 * from the manager.
 */
#include "Classes/event/CQEventDispatcher.h"

#include "Classes/CVLib/CVSingleton.h"

namespace {

std::string keyOf(std::string_view name, unsigned long sender) {
  const std::string number = std::to_string(sender);
  std::string key;
  key.reserve(name.size() + 1 + number.size());
  key.append(name).append(1, '_').append(number);
  return key;
}

}  // namespace

CQEventDispatcher::CQEventDispatcher() : m_id(++m_uEventObjID) {}

CQEventDispatcher::~CQEventDispatcher() {
  for (const std::string& key : m_keys) the<CQEventMgr>().RemoveEventListener(key);
}

std::string CQEventDispatcher::ComposeEvent(std::string_view name) const {
  return keyOf(name, m_id);
}

std::string CQEventDispatcher::GetEventString(std::string_view key) {
  // The last underscore is the one that counts, so "boss_die_17" gives "boss_die". A key without
  // any comes back whole.
  return std::string(key.substr(0, key.rfind('_')));
}

void CQEventDispatcher::listen(std::string_view name, CQEventHandlerObj handler) {
  const std::string& key = *m_keys.insert(ComposeEvent(name)).first;
  the<CQEventMgr>().RegEventListener(key, std::move(handler));
}

void CQEventDispatcher::unlisten(std::string_view name, const CQEventHandlerObj& handler) {
  the<CQEventMgr>().RemoveEventListenser(ComposeEvent(name), handler);
}

void CQEventDispatcher::DispatchEvent(std::string_view name, eng::Object* sender) {
  the<CQEventMgr>().Event(sender, ComposeEvent(name));
}

void CQEventDispatcher::DispatchEvents(std::string_view names, eng::Object* sender) {
  const unsigned long id = m_id;  // a listener may destroy this sender
  // The names may belong to the sender, so they are copied before a listener can destroy it.
  const std::string all(names);
  for (size_t start = 0; start < all.size();) {
    // The last name has no ";" after it and ends with the text: "die;gone" has its ends at 3 and
    // 8.
    const size_t end = std::min(all.find(';', start), all.size());
    the<CQEventMgr>().Event(sender, keyOf(std::string_view(all).substr(start, end - start), id));
    start = end + 1;
  }
}
