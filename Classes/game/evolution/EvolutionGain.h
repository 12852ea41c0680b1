#pragma once
// What one step of the evolution adds to the hero, and the colour of its star.

#include <cstdint>

struct EvolutionGain {
  int noun = 0;  // none when nothing rises
  const char* color = "green";
  uint32_t value = 0;

  static EvolutionGain ofStep(uint32_t step);
};
