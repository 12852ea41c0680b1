#pragma once
// Keeps the mix of all sounds from crackling: where it would be too loud, all of it is turned down
// at once, and comes back within a moment.

#include <span>

namespace eng {

class Limiter {
public:
  // Both channels of the mix, in turns.
  void limit(std::span<float> samples);

private:
  float m_level = 0;  // how loud it was just now
};

}  // namespace eng
