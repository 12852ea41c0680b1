#pragma once
// A game server for one machine, for playing and testing: the zone directory, update packages and
// the game itself. The game tables must be loaded.
//   Server server({.address = "127.0.1.7", .httpPort = 0});
//   std::thread([&] { server.run(); });

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>

namespace server {

struct Settings {
  std::string address = "127.0.0.1";
  uint16_t httpPort = 8080;        // 0 takes any that is free
  std::filesystem::path roles;     // the file that keeps them; without one they go with the server
  std::filesystem::path packages;  // for updates; without a folder there are none
};

class Server {
public:
  // Throws std::runtime_error when a port is taken or the file cannot be used.
  explicit Server(const Settings& settings);
  ~Server();

  uint16_t httpPort() const;

  // Serves until stop() is called, from any thread.
  void run();
  void stop();

private:
  struct Parts;
  std::unique_ptr<Parts> m_parts;
};

}  // namespace server
