/*
 * Claims the first log name that no other run has locked, puts its old content aside and appends
 * from then on. The file is opened twice, since a flock belongs to one opening: whoever inherits
 * m_descriptor does not hold the lock.
 */
#include "app/LogFile.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <string>
#include <system_error>

namespace fs = std::filesystem;

namespace {

constexpr off_t kMostBytes = 4 << 20;  // some hours of play

int openToAppend(const fs::path& path) {
  // With O_APPEND writing goes on at the start after ftruncate, instead of behind a gap.
  const int file = open(path.c_str(), O_RDWR | O_CREAT | O_APPEND | O_CLOEXEC, 0600);
  if (file < 0) throw std::system_error(errno, std::generic_category(), path);
  return file;
}

}  // namespace

LogFile::LogFile(const fs::path& folder) {
  std::error_code failed;
  fs::create_directories(folder, failed);
  if (failed) throw std::system_error(failed, "The player's folder " + folder.string());
  std::string name = "log";
  for (int number = 2; !lock(folder / (name + ".txt")); ++number)
    name = "log-" + std::to_string(number);
  m_descriptor = openToAppend(m_path);
  // An empty file is not copied, so an earlier "-before" file survives it.
  putAsideAbove(0);
}

LogFile::~LogFile() {
  close(m_descriptor);
  close(m_lock);
}

// False when another run writes there.
bool LogFile::lock(const fs::path& path) {
  m_path = path;
  m_lock = openToAppend(path);
  // Other failures count as success, or the constructor might try names forever.
  if (flock(m_lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return true;
  close(m_lock);
  return false;
}

void LogFile::bound() { putAsideAbove(kMostBytes); }

// Copied, not moved: others append to this very file.
void LogFile::putAsideAbove(off_t bytes) {
  struct stat now {};
  if (fstat(m_descriptor, &now) != 0 || now.st_size <= bytes) return;
  const fs::path before = m_path.parent_path() / (m_path.stem().string() + "-before.txt");
  std::error_code ignored;  // a full disk keeps less
  fs::copy_file(m_path, before, fs::copy_options::overwrite_existing, ignored);
  if (ftruncate(m_descriptor, 0) != 0) return;
}
