#pragma once
// A short list with room for at most Most values. They lie inside the object, so copying it is
// cheap.

#include <array>
#include <cstddef>

namespace CVLib {

template <class T, size_t Most>
class CVArray {
public:
  // 0, or -1 when it is full.
  int Add(const T& value) {
    if (m_count == Most) return -1;
    m_values[m_count++] = value;
    return 0;
  }
  void Clear() { m_count = 0; }

  size_t size() const { return m_count; }
  const T* begin() const { return m_values.data(); }
  const T* end() const { return begin() + m_count; }

private:
  std::array<T, Most> m_values{};
  size_t m_count = 0;
};

}  // namespace CVLib
