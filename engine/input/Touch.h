#pragma once
// Fingers and who gets them. For each new finger the dispatcher asks the registered handlers,
// smaller priorities first, the later registered first among equals. Who claims a finger gets its
// moves and its end; a handler that swallows keeps it from everybody after it. Several fingers go
// at once, each with claims of its own.

#include <climits>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Types.h"

namespace eng {

struct Touch {
  int finger = 0;
  // In the world (the design area, y up).
  Point start;
  Point previous;
  Point current;
};

class TouchHandler {
public:
  virtual ~TouchHandler();
  // True claims the finger.
  virtual bool touchBegan(const Touch&) { return false; }
  virtual void touchMoved(const Touch&) {}
  virtual void touchEnded(const Touch&) {}
  virtual void touchCancelled(const Touch&) {}
};

// Served before everything else.
inline constexpr int kFirstTouchPriority = INT_MIN;

class TouchDispatcher {
public:
  TouchDispatcher();
  ~TouchDispatcher();

  void add(TouchHandler& handler, int priority, bool swallow);
  // Fingers that the handler still holds are cancelled for it.
  void remove(TouchHandler& handler);
  bool has(const TouchHandler& handler) const;

  // Readable and changeable while registered, also between a finger's begin and end.
  void setSwallow(const TouchHandler& handler, bool swallow);
  bool swallow(const TouchHandler& handler) const;
  void setPriority(const TouchHandler& handler, int priority);
  int priority(const TouchHandler& handler) const;

  // Input, in world coordinates.
  void began(int finger, Point at);
  void moved(int finger, Point to);
  void ended(int finger, Point at);
  void cancelled(int finger);
  void cancelAll();
  // Whether it is down, and somebody still holds it.
  bool isHeld(int finger) const;

private:
  struct State;
  std::unique_ptr<State> m_state;
};

TouchDispatcher& touches();

}  // namespace eng
