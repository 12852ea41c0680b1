#pragma once
// A loopback address for this process alone: test programs run side by side, and the game's port is
// always the same.

#include <unistd.h>

#include <string>

namespace kit {

inline std::string ownAddress() {
  const int process = getpid();
  return "127." + std::to_string(1 + (process >> 16) % 250) + "." +
         std::to_string(process >> 8 & 255) + "." + std::to_string(process & 255);
}

}  // namespace kit
