#pragma once
// Starts the game server, when the game is to find its zones on this very machine. It starts while
// the window opens, on ports that no other program holds, and ends with this object; if it dies
// before, the game's next connection starts it anew. All games of one player share the first one's
// server.

#include <filesystem>
#include <optional>
#include <string>

#include "Classes/socket/wire/Ports.h"
#include "server/process/Duty.h"
#include "server/process/ServerProcess.h"

class LocalServer {
public:
  // Throws std::system_error when the player's folder cannot be written to.
  LocalServer(const std::filesystem::path& resources, const std::filesystem::path& userFolder);
  ~LocalServer();

  // Throws std::runtime_error when nobody answers, as the player could not get in.
  void waitUntilReady();

private:
  // Where the player's server listens, be it this game's or another's.
  std::optional<Ports> find();
  std::string problem() const;

  server::Settings m_settings;
  std::optional<server::Duty> m_duty;
  std::optional<server::ServerProcess> m_process;
};
