#pragma once
// Tells the player what waits: badges and the notification panel.

#include <cstdint>

class NotificationControl {
public:
  void pushNotification(uint32_t /*entryID*/, uint32_t /*tag*/, uint32_t /*number*/) {}
  // Each second with the local time.
  void secTimer(int64_t /*now*/) {}
};
