#pragma once
// Talks to the server about gold and purchases. It sends nothing yet.

#include <cstdint>

class UserGoldProxy {
public:
  void sendQueryRMBStoreItemRqst(uint32_t /*productID*/) {}
};
