#pragma once
// The game server, when the game is to find its zones on this very machine. It starts while the
// window opens, on ports that no other program holds, unless another game of this player has
// started it before; it ends with the last of them. If it dies earlier, the next connection starts
// it anew.

#include <filesystem>
#include <optional>
#include <string>

#include "Classes/socket/wire/Ports.h"
#include "server/process/ServerProcess.h"

class LocalServer {
public:
  // Throws std::system_error when the player's folder cannot be written to.
  LocalServer(const std::filesystem::path& resources, const std::filesystem::path& userFolder);
  ~LocalServer();

  // Throws std::runtime_error when nobody answers, as the player could not get in.
  void waitUntilReady();

private:
  std::optional<Ports> find();
  std::string problem() const;

  server::Settings m_settings;
  std::optional<server::ServerProcess> m_process;
};
