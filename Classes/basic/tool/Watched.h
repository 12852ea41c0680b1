#pragma once
// Refers to a node without keeping it, and answers null once it is gone: destroyed, or taken from
// its parent. This is how a bullet knows its owner and an effect its target.
//
//   Watched<CQStageEntity> m_target;
//   if (CQStageEntity* target = m_target.get()) steerTo(target->position());

#include <memory>

template <class T>
class Watched {
public:
  Watched() = default;
  Watched(T* node) : m_node(node), m_life(node ? node->life() : std::weak_ptr<void>()) {}

  T* get() const { return !m_life.expired() && m_node->parent() ? m_node : nullptr; }
  explicit operator bool() const { return get() != nullptr; }

private:
  T* m_node = nullptr;
  std::weak_ptr<void> m_life;
};
