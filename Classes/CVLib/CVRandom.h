#pragma once
// Draws from the engine's random source, so that tests can set what comes.

#include <cstddef>

namespace CVLib {

class CRandom {
public:
  // From 1 to max, both included; 1 when max is 0.
  static unsigned GetRandHaveMax(unsigned max);

  // Above min, up to max; min when max is not greater.
  static int GetRandAbove(int min, int max);

  // A position in a list of that size, which must not be empty.
  static size_t Index(size_t size);
};

}  // namespace CVLib
