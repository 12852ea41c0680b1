#pragma once
// The area that the game is drawn for. Every screen shows it whole; wider or taller screens show
// more around it.

#include "engine/base/Types.h"

class Multiresolution {
public:
  static void setDesignResolutionSize(float width, float height);
  static eng::Size getInnerSize() { return m_innerSize; }

private:
  static inline eng::Size m_innerSize;
};
