#pragma once
// The player's bag.

class BagControl {
public:
  // Forgets the bag of the player who left.
  void resetOnConnClose() {}
};
