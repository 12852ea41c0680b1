#pragma once
// The lottery.

class LotteryControl {
public:
  // Lets go of the panels; none are made yet.
  void finalize() {}
  // Looks for a free draw with every server time.
  void onHeartBeat() {}
  void onLoginCheckTime() {}
};
