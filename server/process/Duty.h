#pragma once
// One server at a time is on duty for a file of roles: two would overwrite what the other saves.
// Games find the one on duty here, on whatever ports it listens, and it finds out when the last of
// them has ended.
//   Duty duty(folder / "roles.db");
//   if (duty.take()) duty.tell({.directory = 40123, .game = 40124});
// All of it is kept in locks on a file beside the roles. The system takes these away with their
// process however that ends, so no game is ever sent to a dead server, and no server waits for dead
// games.

#include <filesystem>
#include <optional>

#include "Classes/socket/wire/Ports.h"

namespace server {

class Duty {
public:
  // Throws std::system_error when the file cannot be made.
  explicit Duty(const std::filesystem::path& roles);
  ~Duty();
  Duty(const Duty&) = delete;
  Duty& operator=(const Duty&) = delete;

  // --- For the server
  // False while another process has it. It ends with this object.
  bool take();
  // From now on games find this process here.
  void tell(Ports ports);

  // --- For games
  // One more plays, until this object is gone. Waits for a server that is just ending.
  void play();
  // Where the one on duty listens, which is another process; nothing before it has told.
  std::optional<Ports> ports() const;

  // False while anybody else plays. Otherwise nobody begins to before this object is gone.
  bool lockUp();

private:
  int m_file;
};

}  // namespace server
