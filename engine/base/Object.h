#pragma once
// The base of everything that the engine counts, calls back or keeps: nodes, actions, panels, and
// the game's controllers when they take callbacks. Objects are born with one reference. They may
// live in a Ref, as a plain member of another object or under a sole owner that deletes them; in
// every case callbacks to a dead object are dropped.
//
//   Ref<Sprite> star = make<Sprite>("share/star.png");   // null when its set-up fails
//   add(star);                                           // the parent holds a reference of its own

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <utility>

namespace eng {

class Object {
public:
  Object();
  virtual ~Object();
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;

  // The virtual set-up step, run once by make(); an object held as a member runs it on first use.
  virtual bool init() { return true; }

  void retain();
  void release();      // deletes the object with the last reference
  void autorelease();  // releases after all callbacks of this frame
  int references() const { return m_references; }

  // Unique in the process, never 0 and never used again.
  uint64_t id() const { return m_id; }

  // The run-time type's name for log lines ("Button").
  std::string typeName() const;

  // Expires when the object is destroyed.
  std::weak_ptr<void> life() const;

protected:
  // Called first by destructors that still let others run: nobody calls back a dying object.
  void endLife();

private:
  int m_references = 1;
  bool m_lifeEnded = false;
  uint64_t m_id;
  mutable std::shared_ptr<void> m_life;
};

// Keeps an object through a callback that may let go of it, or even delete it outright.
class Keep {
public:
  explicit Keep(Object* object);
  Keep(const Keep& other) : Keep(other.alive() ? other.m_object : nullptr) {}
  Keep(Keep&& other) noexcept
      : m_object(std::exchange(other.m_object, nullptr)), m_life(std::move(other.m_life)) {}
  ~Keep();
  Keep& operator=(const Keep&) = delete;

  // Null once somebody has deleted it outright.
  Object* object() const { return alive() ? m_object : nullptr; }
  bool alive() const { return m_object && !m_life.expired(); }

private:
  Object* m_object;
  std::weak_ptr<void> m_life;
};

// An owned reference. Converts to a plain pointer, which the callee must not keep without a Ref.
template <class T>
class Ref {
public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* object) : m_object(object) {
    if (m_object) m_object->retain();
  }
  Ref(const Ref& other) : Ref(other.m_object) {}
  Ref(Ref&& other) noexcept : m_object(std::exchange(other.m_object, nullptr)) {}
  template <class U>
  Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.get())) {}
  ~Ref() { reset(); }

  Ref& operator=(Ref other) noexcept {
    std::swap(m_object, other.m_object);
    return *this;
  }

  // Takes over the reference that a new object is born with.
  static Ref adopt(T* object) {
    Ref ref;
    ref.m_object = object;
    return ref;
  }

  void reset() {
    if (T* old = std::exchange(m_object, nullptr)) old->release();
  }
  T* get() const { return m_object; }
  T* operator->() const { return m_object; }
  T& operator*() const { return *m_object; }
  operator T*() const { return m_object; }

private:
  T* m_object = nullptr;
};

// Constructs, runs the set-up step, and answers null when that fails.
template <class T, class... Args>
Ref<T> make(Args&&... args) {
  auto object = Ref<T>::adopt(new T(std::forward<Args>(args)...));
  return object->init() ? object : nullptr;
}

// A text that can travel where an Object is asked for.
class Text : public Object {
public:
  explicit Text(std::string text) : value(std::move(text)) {}
  const std::string value;
};

// Empties the pool of autoreleased objects: the engine does it once per frame.
void emptyReleasePool();

}  // namespace eng
