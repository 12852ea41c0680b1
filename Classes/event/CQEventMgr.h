#pragma once
// Who listens to which event. Objects use it through CQEventDispatcher.

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "Classes/CVLib/CVSingleton.h"
#include "engine/base/Handler.h"

// A listener gets the event's key and the object that sent it.
template <class T>
using EventMethod = void (T::*)(const std::string& key, eng::Object* sender);

using EventHandler = eng::Handler<const std::string&, eng::Object*>;

// One listener. Two are the same when their handlers are equal. Those that are made of a target and
// a member function are so, too, when they name the same function, whatever their targets.
class CQEventHandlerObj {
public:
  explicit CQEventHandlerObj(EventHandler handler) : m_call(std::move(handler)) {}
  template <class T>
  CQEventHandlerObj(T* target, EventMethod<T> method) : m_call(target, method) {
    static_assert(sizeof(method) <= sizeof(m_method));
    std::memcpy(m_method.data(), &method, sizeof(method));
  }

  void operator()(const std::string& key, eng::Object* sender) const { m_call(key, sender); }
  bool operator==(const CQEventHandlerObj& o) const {
    return m_call == o.m_call || (m_method != decltype(m_method){} && m_method == o.m_method);
  }
  bool isTargetGone() const { return !m_call; }

private:
  EventHandler m_call;
  std::array<char, 2 * sizeof(void*)> m_method{};
};

class CQEventMgr : public CVLib::Lasting {
public:
  // A member function listens to a key once: the first target stays, as long as it lives.
  void RegEventListener(const std::string& key, CQEventHandlerObj handler);
  void RemoveEventListenser(const std::string& key, const CQEventHandlerObj& handler);
  void RemoveEventListener(const std::string& key);  // all of them

  // Listeners may come and go meanwhile. One that removes itself lets the next one miss this event.
  void Event(eng::Object* sender, const std::string& key);

private:
  using Listeners = std::vector<CQEventHandlerObj>;
  std::unordered_map<std::string, std::shared_ptr<Listeners>> m_listeners;
};
