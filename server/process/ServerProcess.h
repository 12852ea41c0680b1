#pragma once
// The local game server as a program of its own, beside the one that runs here. It ends with this
// object, and with this process however that ends. Where another server is in charge already, this
// one takes over as soon as that one ends.
//   ServerProcess server({.address = "127.0.1.7", .httpPort = 0});
//   server.directory()  // "http://127.0.1.7:40123/dir"

#include <sys/types.h>

#include <string>

#include "server/Settings.h"

namespace server {

class ServerProcess {
public:
  // Returns when the server answers, or knows why it does not.
  explicit ServerProcess(const Settings& settings);
  ~ServerProcess();
  ServerProcess(const ServerProcess&) = delete;
  ServerProcess& operator=(const ServerProcess&) = delete;

  // Where the client finds the zones; empty when this server does not answer.
  const std::string& directory() const { return m_directory; }
  // Why it does not.
  const std::string& problem() const { return m_problem; }

private:
  pid_t m_process = -1;
  std::string m_directory;
  std::string m_problem;
};

}  // namespace server
