#pragma once
// Main and daily tasks.

class TaskControl {
public:
  unsigned getMaxOpenWarID() const { return 1; }
  // Lets go of the panels; none are made yet.
  void finalize() {}
  // Forgets the tasks of the player who left.
  void resetOnConnClose() {}
};
