#pragma once
// All random numbers of the game. Two games that start in the same moment differ; tests set the
// seed, or the values that come next.

#include <cstdint>
#include <deque>

namespace eng {

class Random {
public:
  // 0 to 2^31 - 1.
  int32_t next();
  // 1 to n; 0 when n is below 1.
  int32_t oneTo(int32_t n);
  // 0 to n - 1; 0 when n is below 1.
  int32_t below(int32_t n);

  void seed(uint32_t seed);
  void setNext(std::deque<int32_t> values) { m_given = std::move(values); }

private:
  uint64_t m_state = 0;
  bool m_seeded = false;
  std::deque<int32_t> m_given;
};

Random& random();

}  // namespace eng
