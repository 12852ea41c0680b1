#pragma once
// The game server that a player needs when the zones are to be found on this very machine. It
// starts while the window opens, and runs as long as this object lives. None is started when the
// zones are elsewhere; another game's server stays in charge.

#include <filesystem>
#include <optional>
#include <string>

#include "server/process/ServerProcess.h"

class LocalServer {
public:
  LocalServer(const std::filesystem::path& resources, const std::filesystem::path& userFolder);

  // Throws std::runtime_error when nobody answers, as the player could not get in.
  void waitUntilReady() const;

private:
  std::string m_zones;  // where the game looks for them
  std::optional<server::ServerProcess> m_process;
};
