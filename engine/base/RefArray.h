#pragma once
// A list that holds references to its items in the order of adding. An index past the end answers
// null and is logged: screens walk a fixed number of slots over shorter lists.

#include <algorithm>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Object.h"

namespace eng {

template <class T>
class RefArray {
public:
  void add(T* item) { m_items.emplace_back(item); }
  void remove(const T* item) {
    const auto found = std::find_if(m_items.begin(), m_items.end(),
                                    [item](const Ref<T>& held) { return held.get() == item; });
    if (found != m_items.end()) removeAt(static_cast<size_t>(found - m_items.begin()));
  }
  void removeAt(size_t index) {
    if (index >= m_items.size()) return;
    const Ref<T> held = std::move(m_items[index]);  // its destructor may look at this list
    m_items.erase(m_items.begin() + static_cast<std::ptrdiff_t>(index));
  }
  void clear() { std::vector<Ref<T>>().swap(m_items); }

  T* at(size_t index) const {
    if (index < m_items.size()) return m_items[index].get();
    log("[engine]index %zu of a list of %zu", index, m_items.size());
    return nullptr;
  }
  T* last() const { return m_items.empty() ? nullptr : m_items.back().get(); }
  bool contains(const T* item) const {
    return std::any_of(m_items.begin(), m_items.end(),
                       [item](const Ref<T>& held) { return held.get() == item; });
  }
  size_t size() const { return m_items.size(); }
  bool empty() const { return m_items.empty(); }
  auto begin() const { return m_items.begin(); }
  auto end() const { return m_items.end(); }

private:
  std::vector<Ref<T>> m_items;
};

}  // namespace eng
