#pragma once
// The hero's evolution.

class EvolutionControl {
public:
  // Lets go of the panels; none are made yet.
  void finalizePanel() {}
  // Marks the city's entry when the hero can evolve.
  void notifyEvolution() {}
};
