#pragma once
// As large as the design area. A layer can take touches: see input/Touch.h.

#include "engine/input/Touch.h"
#include "engine/nodes/Node.h"

namespace eng {

class Layer : public Node, public TouchHandler {
public:
  Layer();

  // Registers for touches while the layer is on the stage.
  void setTouchEnabled(bool on);
  bool isTouchEnabled() const { return m_touchEnabled; }
  // Smaller priorities are served first; a swallowing layer keeps the fingers that it claims.
  void setTouchPriority(int priority);
  void setTouchSwallow(bool on);
  bool touchSwallow() const { return m_touchSwallow; }

  void onEnter() override;
  void onLeave() override;

private:
  bool m_touchEnabled = false;
  bool m_touchSwallow = true;
  int m_touchPriority = 0;
};

}  // namespace eng
