#pragma once
// An object that its owner makes on the first use and keeps until it is released: most often a
// panel of a controller. The owner's header only declares the class; its source includes it.
//
//   MailPanel& MailControl::getMailPanel() { return m_mailPanel.get(); }
//   void MailControl::onMails() { m_mailPanel.ifOpen(&MailPanel::updateUI); }
//   void finalizePanel() { m_mailPanel.release(); }
//   OnDemand<MailPanel> m_mailPanel;

#include <functional>

#include "engine/base/Object.h"

template <class T>
class OnDemand {
public:
  T& get() {
    if (!m_object) m_object = eng::make<T>();
    return *peek();
  }
  // Null while nobody has asked for it.
  T* peek() const { return static_cast<T*>(m_object.get()); }
  bool isOpen() const { return peek() && peek()->isOpen(); }
  // Calls the panel's function when the panel is open: how an answer reaches whoever looks.
  template <class F, class... Arguments>
  void ifOpen(F function, const Arguments&... arguments) const {
    const eng::Ref<T> held = peek();
    if (held && held->isOpen()) std::invoke(function, *held, arguments...);
  }
  template <class F>
  void ifMade(F function) const {
    if (const eng::Ref<T> held = peek()) std::invoke(function, *held);
  }
  void release() { m_object.reset(); }

private:
  eng::Ref<eng::Object> m_object;
};
