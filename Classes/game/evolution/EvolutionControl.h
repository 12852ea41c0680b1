#pragma once
// The hero's evolution.

class EvolutionControl {
public:
  // Lets go of the panels; none are made yet.
  void finalizePanel() {}
};
