/*
 * Keeps one file handle for a path and closes it before each reopening and before the deletion at
 * the end.
 */
#include "Classes/game/update/TempFile.h"

#include <utility>

#include "Classes/game/update/MD5.h"

TempFile::~TempFile() {
  Close();
  if (!m_path.empty()) std::remove(m_path.c_str());
}

bool TempFile::Open(const char* mode) {
  Close();
  m_file = std::fopen(m_path.c_str(), mode);
  return m_file;
}

bool TempFile::Close() {
  // The handle is cleared first, so a second Close() finds none and answers true.
  FILE* const file = std::exchange(m_file, nullptr);
  return !file || std::fclose(file) == 0;
}

std::string TempFile::GetSign() {
  MD5 sign;
  if (!Open("rb")) return "";
  char block[10240];
  while (const size_t size = std::fread(block, 1, sizeof(block), m_file)) sign.update(block, size);
  Close();
  return sign.finish();
}
