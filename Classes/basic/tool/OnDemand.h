#pragma once
// An object that its owner makes on the first use and keeps until it is released: most often a
// panel of a controller.
//
//   MailPanel& getMailPanel() { return m_mailPanel.get(); }
//   void finalizePanel() { m_mailPanel.release(); }
//   OnDemand<MailPanel> m_mailPanel;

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
  void release() { m_object.reset(); }

private:
  eng::Ref<T> m_object;
};
