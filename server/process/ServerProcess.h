#pragma once
// The local game server as a program of its own, beside the one that runs here. It ends with this
// object, and with this process however that ends. Where another server is on duty for the same
// roles, this one takes over as soon as that one ends.
//   ServerProcess server({.address = "127.0.1.7", .httpPort = 0});
//   server.directory()  // "http://127.0.1.7:40123/dir"

#include <sys/types.h>

#include <optional>
#include <string>

#include "server/Settings.h"

namespace server {

class ServerProcess {
public:
  explicit ServerProcess(const Settings& settings);
  ~ServerProcess();
  ServerProcess(const ServerProcess&) = delete;
  ServerProcess& operator=(const ServerProcess&) = delete;

  // Whether it is gone before its time.
  bool hasEnded();

  // Both wait until the server answers, or knows why it does not: another one may be on duty.
  // Where the client finds the zones; empty when this server does not answer.
  std::string directory() const;
  // Why it does not.
  std::string problem() const;

private:
  const std::string& firstLine() const;

  pid_t m_process = -1;
  int m_console = -1;
  mutable std::optional<std::string> m_firstLine;
};

}  // namespace server
