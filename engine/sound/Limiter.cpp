#include "engine/sound/Limiter.h"

#include <algorithm>
#include <cmath>

namespace eng {
namespace {

constexpr float kCeiling = 0.98f;   // of full scale
constexpr float kFading = 0.9998f;  // of the level from sample to sample: a tenth in 0.13 seconds

}  // namespace

void Limiter::limit(std::span<float> samples) {
  for (float& sample : samples) {
    m_level = std::max(std::abs(sample), m_level * kFading);
    if (m_level > kCeiling) sample *= kCeiling / m_level;
  }
}

}  // namespace eng
