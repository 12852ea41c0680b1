#pragma once
// Tells the player what waits: badges and the notification panel.

#include <cstdint>

class NotificationControl {
public:
  // Each second with the local time.
  void secTimer(int64_t /*now*/) {}
};
