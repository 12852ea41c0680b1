#pragma once
// A list of counted objects that may be changed while it is walked, also from a walk within a walk.
// What is removed is skipped from then on and freed when the last walk is over; what is added waits
// for the next walk.
//
//   for (CBullet& bullet : m_bullets) {
//     if (bullet.isSpent()) m_bullets.remove(bullet);
//   }

#include <algorithm>
#include <iterator>
#include <vector>

#include "engine/base/Object.h"

template <class T>
class LiveList {
public:
  class Walk;

  LiveList() = default;
  LiveList(const LiveList&) = delete;
  LiveList& operator=(const LiveList&) = delete;

  void add(T* item) {
    m_slots.push_back({item, true});
    ++m_size;
  }
  // False when it was not in the list.
  bool remove(const T& item) {
    // Mostly it is the one that a walk has come to, and a long list need not be searched.
    const bool isVisited = m_visited < m_slots.size() && holding(item)(m_slots[m_visited]);
    const auto slot = isVisited ? m_slots.begin() + static_cast<std::ptrdiff_t>(m_visited)
                                : std::find_if(m_slots.begin(), m_slots.end(), holding(item));
    if (slot == m_slots.end()) return false;
    slot->isListed = false;
    --m_size;
    sweep();
    return true;
  }

  bool contains(const T& item) const {
    return std::any_of(m_slots.begin(), m_slots.end(), holding(item));
  }
  size_t size() const { return m_size; }
  bool empty() const { return m_size == 0; }

  // The first that passes the test, or null.
  template <class Test>
  T* find(Test test) const {
    for (T& item : *this) {
      if (test(item)) return &item;
    }
    return nullptr;
  }
  template <class Test>
  size_t count(Test test) const {
    size_t passed = 0;
    for (T& item : *this) passed += test(item) ? 1 : 0;
    return passed;
  }

  Walk begin() const { return Walk(*this); }
  std::default_sentinel_t end() const { return {}; }

private:
  struct Slot {
    eng::Ref<T> item;
    bool isListed;
  };

  static auto holding(const T& item) {
    return [&item](const Slot& slot) { return slot.isListed && slot.item.get() == &item; };
  }

  void sweep() const {
    if (m_walks > 0 || m_slots.size() == m_size) return;
    std::vector<eng::Ref<T>> freedLast;  // their destructors may look at this list
    for (Slot& slot : m_slots) {
      if (!slot.isListed) freedLast.push_back(std::move(slot.item));
    }
    std::erase_if(m_slots, [](const Slot& slot) { return !slot.isListed; });
  }

  mutable std::vector<Slot> m_slots;
  mutable int m_walks = 0;
  mutable size_t m_visited = 0;
  size_t m_size = 0;
};

template <class T>
class LiveList<T>::Walk {
public:
  explicit Walk(const LiveList& list) : m_list(list), m_end(list.m_slots.size()) {
    ++m_list.m_walks;
    skipRemoved();
  }
  ~Walk() {
    --m_list.m_walks;
    m_list.sweep();
  }
  Walk(const Walk&) = delete;
  Walk& operator=(const Walk&) = delete;

  T& operator*() const {
    m_list.m_visited = m_index;
    return *m_list.m_slots[m_index].item;
  }
  void operator++() {
    ++m_index;
    skipRemoved();
  }
  bool operator==(std::default_sentinel_t) const { return m_index == m_end; }

private:
  void skipRemoved() {
    while (m_index < m_end && !m_list.m_slots[m_index].isListed) ++m_index;
  }

  const LiveList& m_list;
  size_t m_index = 0;
  const size_t m_end;
};
