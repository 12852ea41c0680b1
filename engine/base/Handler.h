#pragma once
// A callback that knows whom it calls. It does not keep its target alive; once that is destroyed
// the call does nothing.
//
//   button.onTap({this, &BagPanel::sell});  // with or without the sender as argument
//   button.onTap({this, [this] { openTab(TAB_ITEMS); }});  // lives as long as "this"
//
// Two handlers are equal when they name the same object and the same member function. A lambda's
// handler equals only its own copies.

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/base/Object.h"

namespace eng {

template <class... Args>
class Handler {
public:
  Handler() = default;
  Handler(std::nullptr_t) {}

  template <class T, class Base, class R, class... Taken>
  requires std::is_base_of_v<Base, T> Handler(T* target, R (Base::*method)(Taken...)) {
    if (!target) return;
    m_call = std::make_shared<Call>(target, [target, method](Args... args) {
      if constexpr (sizeof...(Taken) == 0)
        (target->*method)();
      else
        (target->*method)(args...);
    });
    static_assert(sizeof(method) <= sizeof(Method));
    std::memcpy(m_call->method.data(), &method, sizeof(method));
  }

  template <class F>
  requires(std::is_invocable_v<F&, Args...> || std::is_invocable_v<F&>)
      Handler(Object* owner, F function) {
    if (owner) m_call = std::make_shared<Call>(owner, wrap(std::move(function)));
  }

  // A lambda without an owner: only for what outlives its sender.
  template <class F>
  requires(!std::is_base_of_v<Handler, std::remove_cvref_t<F>> &&
           (std::is_invocable_v<F&, Args...> || std::is_invocable_v<F&>)) Handler(F function)
      : m_call(std::make_shared<Call>(nullptr, wrap(std::move(function)))) {}

  // Calls the target if it still lives, and keeps it until the call is over. The handler may be
  // replaced or destroyed meanwhile.
  void operator()(Args... args) const {
    const std::shared_ptr<const Call> call = m_call;
    if (!call || !call->lives()) return;
    const Keep target(call->target);
    call->run(args...);
  }

  explicit operator bool() const { return m_call && m_call->lives(); }
  Object* target() const { return *this ? m_call->target : nullptr; }

  bool operator==(const Handler& o) const {
    if (m_call == o.m_call) return true;
    return m_call && o.m_call && m_call->target && m_call->target == o.m_call->target &&
           m_call->method != Method{} && m_call->method == o.m_call->method && m_call->lives();
  }

private:
  using Method = std::array<char, 2 * sizeof(void*)>;

  struct Call {
    template <class F>
    Call(Object* object, F function)
        : target(object),
          life(object ? object->life() : std::weak_ptr<void>()),
          run(std::move(function)) {}
    bool lives() const { return !target || !life.expired(); }

    Object* target;
    std::weak_ptr<void> life;
    Method method{};
    std::function<void(Args...)> run;
  };

  template <class F>
  static auto wrap(F function) {
    return [function = std::move(function)]([[maybe_unused]] Args... args) mutable {
      if constexpr (std::is_invocable_v<F&, Args...>)
        function(args...);
      else
        function();
    };
  }

  std::shared_ptr<Call> m_call;
};

// A handler that ends with its owner. Whatever calls for as long as the process runs takes no
// other: nobody would ever end it.
template <class... Args>
class OwnedHandler : public Handler<Args...> {
public:
  template <class Owner, class F>
  OwnedHandler(Owner* owner, F function) : Handler<Args...>(owner, std::move(function)) {}
};

}  // namespace eng
