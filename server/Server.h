#pragma once
// A game server for one machine, for playing and testing: the zone directory, update packages and
// the game itself. The game tables must be loaded.
//
//   Server server({.address = "127.0.1.7", .httpPort = 0});
//   std::jthread loop([&] { server.run(); });
//   ...
//   server.stop();

#include <cstdint>
#include <memory>

#include "Classes/socket/wire/Ports.h"
#include "server/Settings.h"

namespace server {

class Server {
public:
  // Throws std::runtime_error when a port is taken or the file cannot be used.
  explicit Server(const Settings& settings);
  ~Server();

  Ports ports() const;

  // Serves until stop() is called, from any thread.
  void run();
  void stop();

private:
  struct Parts;
  std::unique_ptr<Parts> m_parts;
};

}  // namespace server
