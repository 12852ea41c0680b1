#pragma once
// Files by short names ("xlscfg/NounCfg.cfg"): looked up in the search paths in order, the packed
// resources last. Reading, existence and the writable path may be used from any thread.

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace eng {

class Files {
public:
  // Where the packed resources lie and where the game may write; the latter is created.
  void start(const std::filesystem::path& packed, const std::filesystem::path& writable);

  // Ends with a separator.
  std::string writablePath() const;

  // The search paths before the packed resources, first hit wins. Adding a path again moves it.
  void addSearchPathInFront(const std::string& path);
  void addSearchPath(const std::string& path);
  void removeSearchPath(const std::string& path);
  std::vector<std::string> searchPaths() const;

  // The file's path, or the name itself when there is no such file. ".." never leaves the search
  // path that it is looked up in; absolute paths are taken as they are.
  std::string fullPath(std::string_view name) const;
  bool exists(std::string_view name) const;

  // The whole file; nothing when it is missing. readPacked looks past the search paths.
  std::optional<std::string> read(std::string_view name) const;
  std::optional<std::string> readPacked(std::string_view name) const;

  // Forgets where files were found, after files came or went on the disk.
  void clearPathCache();
};

Files& files();

}  // namespace eng
