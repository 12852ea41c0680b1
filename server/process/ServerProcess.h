#pragma once
// The local game server as a program of its own, beside those that use it. Whoever comes first
// starts it for all that name the same file of roles, and it ends with the last of them, however
// they end.
//   ServerProcess server({.address = "127.0.1.7", .httpPort = 0, .roles = folder / "roles.db"});
//   server.directory()  // "http://127.0.1.7:40123/dir"

#include <sys/types.h>

#include <optional>
#include <string>

#include "server/Settings.h"
#include "server/process/Duty.h"

namespace server {

class ServerProcess {
public:
  // Throws std::system_error when the roles' folder cannot be written to.
  explicit ServerProcess(const Settings& settings);
  ~ServerProcess();
  ServerProcess(const ServerProcess&) = delete;
  ServerProcess& operator=(const ServerProcess&) = delete;

  // Whether it is gone before its time.
  bool hasEnded();

  // These wait until the server answers, or knows why it does not.
  // Nothing when it does not answer.
  std::optional<Ports> ports() const;
  // Where the client finds the zones; empty when it does not answer.
  std::string directory() const;
  // Why it does not.
  std::string problem() const;

private:
  void start();
  const std::string& firstLine() const;

  const Settings m_settings;
  Duty m_duty;
  pid_t m_process = -1;  // when it was started here
  int m_console = -1;
  mutable std::optional<std::string> m_firstLine;
};

}  // namespace server
