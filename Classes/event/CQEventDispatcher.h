#pragma once
// The base of everything that tells others what has happened to it: fighters, scene items, layers.
// Listeners are called at once, in the order of adding.
//
//   monster.AddEventListener("die", {this, &CountPanel::monsterDied});
//   void CountPanel::monsterDied(const std::string& key, eng::Object* sender);
//   monster.AddEventListener("die", {this, [this] { ++m_kills; }});
//   monster.RemoveEventListener(this, "die", &CountPanel::monsterDied);

#include <set>
#include <string>
#include <string_view>

#include "Classes/event/CQEventMgr.h"

class CQEventDispatcher {
public:
  CQEventDispatcher();
  virtual ~CQEventDispatcher();
  CQEventDispatcher(const CQEventDispatcher&) = delete;
  CQEventDispatcher& operator=(const CQEventDispatcher&) = delete;

  // Listens for as long as the handler's target lives.
  void AddEventListener(std::string_view name, EventHandler handler) {
    listen(name, CQEventHandlerObj(std::move(handler)));
  }
  // One object of a class only: a second one with the same member function is never heard.
  template <class T>
  void AddEventListener(T* target, std::string_view name, EventMethod<T> handler) {
    listen(name, CQEventHandlerObj(target, handler));
  }
  template <class T>
  void RemoveEventListener(T* target, std::string_view name, EventMethod<T> handler) {
    unlisten(name, CQEventHandlerObj(target, handler));
  }

  void DispatchEvent(std::string_view name, eng::Object* sender);
  // Several names, separated by ";". The sender may die by the first.
  void DispatchEvents(std::string_view names, eng::Object* sender);

  // The event's key for this sender ("die_17"), and the name in any key ("die").
  std::string ComposeEvent(std::string_view name) const;
  static std::string GetEventString(std::string_view key);

private:
  void listen(std::string_view name, CQEventHandlerObj handler);
  void unlisten(std::string_view name, const CQEventHandlerObj& handler);

  static inline unsigned long m_uEventObjID = 0;
  const unsigned long m_id;
  std::set<std::string> m_keys;  // that anybody has listened to
};
