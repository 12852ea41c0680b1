#pragma once
// The player's stamina.

class ManualControl {
public:
  void sendBuyManualRqst() {}
};
