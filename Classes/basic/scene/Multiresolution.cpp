/*
 * Enlarges the inner area by the ratio of the two screen scales and makes that the design size.
 */
#include "Classes/basic/scene/Multiresolution.h"

#include <algorithm>

#include "engine/app/View.h"

void Multiresolution::setDesignResolutionSize(float width, float height) {
  m_innerSize = {width, height};
  const eng::Size frame = eng::view().frameSize();
  // An area of 960 by 640 on a frame of 2400 by 1280 has scales 2.5 and 2, so around is 1.25 and
  // the design size 1200 by 800. A frame without extent would divide by 0, hence the fallback to
  // 1.
  const auto [smaller, larger] = std::minmax({frame.width / width, frame.height / height});
  const float around = smaller > 0 ? larger / smaller : 1;
  eng::view().setDesignSize(m_innerSize * around);
}
