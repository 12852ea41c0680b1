#pragma once
// A downloaded package on the disk. It vanishes with this object.

#include <cstdio>
#include <string>

class TempFile {
public:
  explicit TempFile(std::string path) : m_path(std::move(path)) {}
  ~TempFile();
  TempFile(const TempFile&) = delete;
  TempFile& operator=(const TempFile&) = delete;

  const std::string& path() const { return m_path; }
  // The modes of fopen(). Closes what was open.
  bool Open(const char* mode);
  // False when the last bytes did not reach the disk.
  bool Close();
  FILE* handle() const { return m_file; }

  // The MD5 of the whole file.
  std::string GetSign();

private:
  std::string m_path;
  FILE* m_file = nullptr;
};
