/*
 * Replaces the global operator new with one that counts each call before malloc, so the difference
 * of two readings is what was allocated between.
 */
#include "bench/engine/Allocations.h"

#include <atomic>
#include <cstdlib>
#include <new>

namespace {

std::atomic<size_t> s_count = 0;

}  // namespace

size_t bench::allocations() { return s_count; }

void* operator new(size_t size) {
  ++s_count;
  if (void* const memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
