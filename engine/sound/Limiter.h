#pragma once
// Keeps the mix of all sounds within what a loudspeaker can play. What would be cut off, and
// crackle, is turned down at once, with all that sounds beside it, and comes back within a moment.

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
