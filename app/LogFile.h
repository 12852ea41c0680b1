#pragma once
// A file that a run writes itself to, beside that of the run before: log.txt and log-before.txt.
// Whoever has the descriptor may append, also after this object. Games that run at the same time in
// the same folder get log-2.txt and so on.

#include <sys/types.h>

#include <filesystem>

class LogFile {
public:
  // Throws std::system_error when the folder cannot be written to.
  explicit LogFile(const std::filesystem::path& folder);
  ~LogFile();
  LogFile(const LogFile&) = delete;
  LogFile& operator=(const LogFile&) = delete;

  const std::filesystem::path& path() const { return m_path; }
  int descriptor() const { return m_descriptor; }

  // To be called now and then: a run that has written too much goes on in an empty file, and what
  // it has written takes the place of the run before.
  void bound();

private:
  bool lock(const std::filesystem::path& path);
  void putAsideAbove(off_t bytes);

  std::filesystem::path m_path;
  int m_lock = -1;  // ends with this run, while its server may still have the descriptor
  int m_descriptor = -1;
};
