/*
 * Brings numbers from eng::random() into a range by taking the remainder.
 */
#include "Classes/CVLib/CVRandom.h"

#include "engine/app/Random.h"

namespace CVLib {

unsigned CRandom::GetRandHaveMax(unsigned max) {
  return max == 0 ? 1 : 1 + static_cast<unsigned>(eng::random().next()) % max;
}

int CRandom::GetRandAbove(int min, int max) {
  if (max <= min) return min;
  // Unsigned, so that a wide range cannot overflow. From -2 to 3 it is 5, which gives -1 to 3.
  const unsigned range = static_cast<unsigned>(max) - static_cast<unsigned>(min);
  return static_cast<int>(static_cast<unsigned>(min) + GetRandHaveMax(range));
}

size_t CRandom::Index(size_t size) { return static_cast<size_t>(eng::random().next()) % size; }

}  // namespace CVLib
