/*
 * Hands out the values given in advance first, then those of a generator that seeds itself on
 * first use unless seed() came before.
 */
#include "engine/app/Random.h"

#include <random>

namespace eng {

// The 48-bit generator of the C library's lrand48, with its results.
int32_t Random::next() {
  if (!m_given.empty()) {
    const int32_t value = m_given.front();
    m_given.pop_front();
    return value & 0x7fffffff;
  }
  if (!m_seeded) seed(std::random_device{}());
  m_state = (m_state * 0x5deece66dULL + 0xb) & 0xffffffffffffULL;
  return static_cast<int32_t>(m_state >> 17);
}

// If next() gives 13, oneTo(6) is 13 % 6 + 1 = 2. With n below 1 no value is used up.
int32_t Random::oneTo(int32_t n) { return n < 1 ? 0 : next() % n + 1; }
int32_t Random::below(int32_t n) { return n < 1 ? 0 : next() % n; }

void Random::seed(uint32_t seed) {
  m_state = (static_cast<uint64_t>(seed) << 16) | 0x330e;
  m_seeded = true;
}

Random& random() {
  static auto* const instance = new Random;
  return *instance;
}

}  // namespace eng
