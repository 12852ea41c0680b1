#pragma once
// The local game server as a program of its own, beside the one that runs here. It ends with this
// object, and with this process however that ends.
//   ServerProcess server({.address = "127.0.1.7", .httpPort = 0});
//   server.directory()  // "http://127.0.1.7:40123/dir"

#include <sys/types.h>

#include <string>

#include "server/Settings.h"

namespace server {

class ServerProcess {
public:
  // Returns when the server answers, or has given up because somebody else does already.
  explicit ServerProcess(const Settings& settings);
  ~ServerProcess();
  ServerProcess(const ServerProcess&) = delete;
  ServerProcess& operator=(const ServerProcess&) = delete;

  // Where the client finds the zones; empty when the server did not start.
  const std::string& directory() const { return m_directory; }

private:
  pid_t m_process = -1;
  std::string m_directory;
};

}  // namespace server
