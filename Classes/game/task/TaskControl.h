#pragma once
// Main and daily tasks.

class TaskControl {
public:
  // Lets go of the panels; none are made yet.
  void finalize() {}
  // Forgets the tasks of the player who left.
  void resetOnConnClose() {}
};
