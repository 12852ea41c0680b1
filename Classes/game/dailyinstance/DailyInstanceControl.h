#pragma once
// The daily dungeons.

class DailyInstanceControl {
public:
  // Lets go of the panels; none are made yet.
  void finalizePanel() {}
};
