#pragma once
// The daily dungeons.

class DailyInstanceControl {
public:
  // The fight of an instance is won: tells the server. None can be entered so far.
  void doWarWin() {}
  // Lets go of the panels; none are made yet.
  void finalizePanel() {}
};
