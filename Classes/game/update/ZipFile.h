#pragma once
// Unpacks a package. A file of the game is either replaced as a whole or stays as it was.

#include <functional>
#include <string>

class ZipFile {
public:
  // Told before each entry, from 0 to 100; false ends the unpacking.
  using Progress = std::function<bool(int percent)>;

  explicit ZipFile(const std::string& path);
  ~ZipFile();
  ZipFile(const ZipFile&) = delete;
  ZipFile& operator=(const ZipFile&) = delete;

  bool isOpen() const { return m_archive; }
  // False when an entry could not be unpacked; the others are there nevertheless.
  bool ExtractTo(const std::string& root, const Progress& progress);
  // Native code was among the entries.
  bool needRestart() const { return m_needRestart; }

private:
  enum class Outcome { Done, Skipped, Broken };  // a broken archive ends the unpacking
  Outcome extractEntry(const std::string& root);
  Outcome copyEntry(const std::string& name, const std::string& target);

  void* m_archive;
  bool m_needRestart = false;
};
