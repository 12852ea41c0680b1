#include "Classes/game/update/ZipFile.h"

#include <minizip/unzip.h>
#include <sys/stat.h>

#include <cstdio>

#include "Classes/game/update/UpdateHelper.h"
#include "engine/base/Log.h"

using eng::log;

ZipFile::ZipFile(const std::string& path) : m_archive(unzOpen64(path.c_str())) {}

ZipFile::~ZipFile() {
  if (m_archive) unzClose(m_archive);
}

bool ZipFile::ExtractTo(const std::string& root, const Progress& progress) {
  log("[trace]ExtractTo, root %s", root.c_str());
  unz_global_info64 info;
  if (unzGetGlobalInfo64(m_archive, &info) != UNZ_OK) return false;

  bool complete = true;
  for (uint64_t k = 1; k <= info.number_entry; ++k) {
    const int found = k == 1 ? unzGoToFirstFile(m_archive) : unzGoToNextFile(m_archive);
    if (found != UNZ_OK || !progress(static_cast<int>(100 * k / info.number_entry))) return false;
    const Outcome outcome = extractEntry(root);
    if (outcome == Outcome::Broken) return false;
    if (outcome == Outcome::Skipped) complete = false;
  }
  return complete;
}

ZipFile::Outcome ZipFile::extractEntry(const std::string& root) {
  char buffer[1024];
  unz_file_info64 info;
  const int found =
      unzGetCurrentFileInfo64(m_archive, &info, buffer, sizeof(buffer), nullptr, 0, nullptr, 0);
  // A longer name comes without its end.
  if (found != UNZ_OK || info.size_filename >= sizeof(buffer)) return Outcome::Skipped;
  const std::string name(buffer);
  if (!UpdateHelper::isInside(name)) return Outcome::Skipped;

  if (name.find(".so") != std::string::npos) m_needRestart = true;
  const std::string target = root + "/" + name;
  UpdateHelper::MakeDirs(UpdateHelper::GetPath(target));
  if (name.ends_with('/')) {
    log("[warn]ExtractTo, dir: %s,created but do not open.", name.c_str());
    return Outcome::Done;
  }
  if (unzOpenCurrentFile(m_archive) != UNZ_OK) {
    log("[error]ZipFile::ExtraceTo,Fail to open current file");
    return Outcome::Skipped;
  }
  log("[trace]ExtractTo, file %s", name.c_str());
  return copyEntry(name, target);
}

ZipFile::Outcome ZipFile::copyEntry(const std::string& name, const std::string& target) {
  const std::string fresh = target + ".new";
  FILE* const file = std::fopen(fresh.c_str(), "wb");
  if (!file) {
    log("[error]ExtractTo, Fail to open file %s", target.c_str());
    unzCloseCurrentFile(m_archive);
    return Outcome::Skipped;
  }
  char block[16384];
  int size = 0;
  bool written = true;
  while (written && (size = unzReadCurrentFile(m_archive, block, sizeof(block))) > 0)
    written = std::fwrite(block, 1, static_cast<size_t>(size), file) == static_cast<size_t>(size);
  written = std::fclose(file) == 0 && written;
  const bool intact = unzCloseCurrentFile(m_archive) == UNZ_OK && size == 0;  // compares check sums

  if (intact && written && chmod(fresh.c_str(), 0755) == 0 &&
      std::rename(fresh.c_str(), target.c_str()) == 0) {
    log("[trace]ExtractTo, finish extract file %s", name.c_str());
    return Outcome::Done;
  }
  std::remove(fresh.c_str());
  return Outcome::Broken;
}
