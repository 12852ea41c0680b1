#pragma once
// A traveller who has done his last task, and now tries all else that the city offers.

#include "tests/road/Traveller.h"

struct Mode;

class Explorer : public Traveller {
protected:
  // Entries.cpp: opens each, sees its screen and leaves it.
  void visitEveryEntry();
  // Modes.cpp: one round of each, to its result and back to the city, and it must pay.
  void playEveryMode();

private:
  void visit(unsigned entry);

  void joinGuild();
  void sleepUntilSunday();
  void playUntilPaid(const Mode& mode);
  bool playToResult(const Mode& mode);
};
