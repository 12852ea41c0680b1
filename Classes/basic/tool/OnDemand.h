#pragma once
// An object that its owner makes on the first use and keeps until it is released: most often a
// panel of a controller.
//
//   MailPanel& getMailPanel() { return m_mailPanel.get(); }
//   void onMails() { m_mailPanel.ifOpen(&MailPanel::updateUI); }
//   void finalizePanel() { m_mailPanel.release(); }
//   OnDemand<MailPanel> m_mailPanel;

#include <functional>

#include "engine/base/Object.h"

template <class T>
class OnDemand {
public:
  T& get() {
    if (!m_object) m_object = eng::make<T>();
    return *m_object;
  }
  // Null while nobody has asked for it.
  T* peek() const { return m_object; }
  // Calls the panel's function when the panel is open: how an answer reaches whoever looks.
  template <class F, class... Arguments>
  void ifOpen(F function, const Arguments&... arguments) const {
    const eng::Ref<T> held = m_object;
    if (held && held->isOpen()) std::invoke(function, *held, arguments...);
  }
  void release() { m_object.reset(); }

private:
  eng::Ref<T> m_object;
};
