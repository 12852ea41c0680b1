#pragma once
// The base of all that a TouchGroup gives fingers to: widgets, and the tables that stand in them.

#include <optional>

#include "engine/input/Touch.h"

namespace eng::ui {

enum class TouchPhase { Began, Moved, Ended, Cancelled };

class TouchTarget {
public:
  virtual ~TouchTarget() = default;

  // Whether a finger there belongs to it; overlays refuse fingers over their holes.
  virtual bool hitTest(Point world) const = 0;
  virtual void touched(TouchPhase phase, const Touch& touch) = 0;
  // The finger whose end it still waits for.
  virtual std::optional<int> finger() const = 0;
  // It follows the finger itself: no view around it may take the finger over.
  virtual bool isDragging() const { return false; }
};

}  // namespace eng::ui
