#include "Classes/CVLib/CVRandom.h"

#include <cstdlib>
#include <ctime>

namespace CVLib {
namespace {

size_t draw() {
  static const bool seeded = (srand48(std::time(nullptr)), true);
  (void)seeded;
  return static_cast<size_t>(lrand48());
}

}  // namespace

unsigned CRandom::GetRandHaveMax(unsigned max) {
  return max == 0 ? 1 : 1 + static_cast<unsigned>(draw() % max);
}

int CRandom::GetRandAbove(int min, int max) {
  if (max <= min) return min;
  const unsigned range = static_cast<unsigned>(max) - static_cast<unsigned>(min);
  return static_cast<int>(static_cast<unsigned>(min) + GetRandHaveMax(range));
}

size_t CRandom::Index(size_t size) { return draw() % size; }

}  // namespace CVLib
