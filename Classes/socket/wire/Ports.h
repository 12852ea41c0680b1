#pragma once
// The ports of a server: its directory of zones, asked over HTTP, and the game itself.

#include <cstdint>

struct Ports {
  uint16_t directory = 0;
  uint16_t game = 0;
};
