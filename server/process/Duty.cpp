#include "server/process/Duty.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <string>
#include <system_error>

namespace server {
namespace {

// Locks need no bytes in the file. The first place stands for the duty. A second lock begins at the
// directory's port and is as long as the game's port is high.
constexpr off_t kDuty = 0;
constexpr off_t kLowestPort = 1;
constexpr off_t kToTheEnd = 0;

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

}  // namespace

Duty::Duty(const std::filesystem::path& roles) {
  const std::filesystem::path file = std::filesystem::absolute(roles).concat(".lock");
  std::filesystem::create_directories(file.parent_path());
  m_file = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  if (m_file < 0) throw std::system_error(errno, std::generic_category(), file);
}

Duty::~Duty() { close(m_file); }

bool Duty::take() {
  struct flock duty = range(kDuty, 1);
  if (fcntl(m_file, F_SETLK, &duty) == 0) return true;
  if (errno != EAGAIN && errno != EACCES) throwCannotLock();
  return false;
}

void Duty::waitAndTake() {
  struct flock duty = range(kDuty, 1);
  while (fcntl(m_file, F_SETLKW, &duty) != 0) {
    if (errno != EINTR) throwCannotLock();
  }
}

void Duty::tell(Ports ports) {
  struct flock told = range(ports.directory, ports.game);
  if (fcntl(m_file, F_SETLK, &told) != 0) throwCannotLock();
}

std::optional<Ports> Duty::ports() const {
  struct flock told = range(kLowestPort, kToTheEnd);
  if (fcntl(m_file, F_GETLK, &told) != 0 || told.l_type == F_UNLCK) return {};
  return Ports{.directory = static_cast<uint16_t>(told.l_start),
               .game = static_cast<uint16_t>(told.l_len)};
}

}  // namespace server
