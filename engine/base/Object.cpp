#include "engine/base/Object.h"

#include <cxxabi.h>

#include <typeinfo>
#include <vector>

namespace eng {
namespace {

// Never destroyed: objects that die at exit may still autorelease others.
std::vector<Object*>& releasePool() {
  static auto* const pool = new std::vector<Object*>;
  return *pool;
}

uint64_t nextId() {
  static uint64_t last = 0;
  return ++last;
}

}  // namespace

Object::Object() : m_id(nextId()) {}

Object::~Object() { endLife(); }

void Object::endLife() {
  m_lifeEnded = true;
  m_life.reset();
}

void Object::retain() { ++m_references; }

void Object::release() {
  if (m_references > 1) {
    --m_references;
    return;
  }
  // The last reference stays while the destructor runs, which may pass the object around once more.
  delete this;
}

void Object::autorelease() { releasePool().push_back(this); }

std::string Object::typeName() const {
  const char* const mangled = typeid(*this).name();
  int status = 0;
  const std::unique_ptr<char, decltype(&std::free)> readable(
      abi::__cxa_demangle(mangled, nullptr, nullptr, &status), &std::free);
  const std::string name = status == 0 ? readable.get() : mangled;
  const size_t colons = name.rfind("::");
  return colons == std::string::npos ? name : name.substr(colons + 2);
}

std::weak_ptr<void> Object::life() const {
  if (!m_life && !m_lifeEnded) m_life = std::make_shared<char>();
  return m_life;
}

Keep::Keep(Object* object)
    : m_object(object), m_life(object ? object->life() : std::weak_ptr<void>()) {
  if (alive()) m_object->retain();
}

Keep::~Keep() {
  if (alive()) m_object->release();
}

void emptyReleasePool() {
  // Releasing may autorelease more: those go with the same frame.
  std::vector<Object*>& pool = releasePool();
  for (size_t i = 0; i < pool.size(); ++i) pool[i]->release();
  pool.clear();
}

}  // namespace eng
