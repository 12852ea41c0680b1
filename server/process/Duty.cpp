#include "server/process/Duty.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <string>
#include <system_error>

namespace server {
namespace {

// Locks need no bytes in the file. The first place stands for the duty. A second lock begins at the
// directory's port and is as long as the game's port is high. Behind the highest ports is the place
// of all who play.
constexpr off_t kDuty = 0;
constexpr off_t kLowestPort = 1;
constexpr off_t kPlayers = 2 << 16;

struct flock range(off_t start, off_t length) {
  struct flock range {};
  range.l_type = F_WRLCK;
  range.l_whence = SEEK_SET;
  range.l_start = start;
  range.l_len = length;
  return range;
}

[[noreturn]] void throwCannotLock() {
  throw std::system_error(errno, std::generic_category(), "cannot lock the roles");
}

// False while somebody else has it.
bool tryLock(int file, int command, struct flock lock) {
  if (fcntl(file, command, &lock) == 0) return true;
  if (errno != EAGAIN && errno != EACCES) throwCannotLock();
  return false;
}

}  // namespace

Duty::Duty(const std::filesystem::path& roles) {
  const std::filesystem::path file = std::filesystem::absolute(roles).concat(".lock");
  std::filesystem::create_directories(file.parent_path());
  m_file = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  if (m_file < 0) throw std::system_error(errno, std::generic_category(), file);
}

Duty::~Duty() { close(m_file); }

bool Duty::take() { return tryLock(m_file, F_SETLK, range(kDuty, 1)); }

void Duty::tell(Ports ports) { tryLock(m_file, F_SETLK, range(ports.directory, ports.game)); }

std::optional<Ports> Duty::ports() const {
  struct flock told = range(kLowestPort, kPlayers - kLowestPort);
  if (fcntl(m_file, F_GETLK, &told) != 0 || told.l_type == F_UNLCK) return {};
  return Ports{.directory = static_cast<uint16_t>(told.l_start),
               .game = static_cast<uint16_t>(told.l_len)};
}

// Of the kind that belongs to this object: a process may hold several.
void Duty::play() {
  struct flock shared = range(kPlayers, 1);
  shared.l_type = F_RDLCK;
  while (fcntl(m_file, F_OFD_SETLKW, &shared) != 0) {
    if (errno != EINTR) throwCannotLock();
  }
}

bool Duty::lockUp() { return tryLock(m_file, F_OFD_SETLK, range(kPlayers, 1)); }

}  // namespace server
