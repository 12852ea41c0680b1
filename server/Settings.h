#pragma once
// How a server is to run.

#include <cstdint>
#include <filesystem>
#include <string>

#include "Classes/socket/wire/Ports.h"
#include "Classes/socket/wire/Seal.h"

namespace server {

struct Settings {
  std::string address = "127.0.0.1";
  uint16_t httpPort = 8080;        // 0 takes any that is free
  uint16_t gamePort = kGamePort;   // the same
  std::filesystem::path roles;     // the file that keeps them; without one they are lost at the end
  std::filesystem::path packages;  // for updates; without a folder there are none
  bool isUntilAlone = false;       // ends with the last game that plays on these roles
};

// Where clients find the zones.
inline std::string directoryAt(const std::string& address, Ports ports) {
  return "http://" + address + ":" + std::to_string(ports.directory) + "/dir";
}

}  // namespace server
