#pragma once
// Records the milestones of a player's first steps in the log.

class EvtLogControl {
public:
  void log(int eventID, int value);
};
