#pragma once
// Fragments and what they become.

class FragControl {
public:
  // Lets go of the panels; none are made yet.
  void finalize() {}
};
