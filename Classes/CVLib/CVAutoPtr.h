#pragma once
// A pointer that owns its object. Setting the object that it holds already changes nothing.

#include <memory>

namespace CVLib {

template <class T>
class CVAutoPtr {
public:
  void reset(T* object) {
    if (object != m_object.get()) m_object.reset(object);
  }
  T* get() const { return m_object.get(); }
  T* operator->() const { return get(); }
  explicit operator bool() const { return get() != nullptr; }

private:
  std::unique_ptr<T> m_object;
};

}  // namespace CVLib
