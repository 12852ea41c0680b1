#pragma once
// Tells the player what waits: badges and the notification panel.

#include <cstdint>

class NotificationControl {
public:
  // Marks an entry of the city: how much waits there, 0 when nothing does any more. The tag tells
  // an entry's notifications apart.
  void pushNotification(unsigned /*entryID*/, unsigned /*tag*/, unsigned /*number*/) {}
  // Each second with the local time.
  void secTimer(int64_t /*now*/) {}
};
