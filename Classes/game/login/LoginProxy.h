#pragma once
// Talks to the server about the login and the player's own data. It sends nothing yet.

#include <cstdint>

class LoginProxy {
public:
  void sendQueryPlayerInfoRqst(uint32_t /*uin*/) {}
  void sendHeartBeatRqst() {}
};
