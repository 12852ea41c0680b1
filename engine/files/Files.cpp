/*
 * Turns short names into paths on the disk and reads whole files. A lookup goes through a cache of
 * earlier hits, then the search paths in order, then the packed folder. The folders, the paths and
 * the cache are shared by the process under one mutex; start() sets the folders and empties the
 * rest, and a change of the search paths empties the cache, since it may change which file wins.
 */
#include "engine/files/Files.h"

#include <algorithm>
#include <fstream>
#include <mutex>
#include <unordered_map>

namespace eng {
namespace {

namespace fs = std::filesystem;

// The mutex is not recursive: a function that holds it must not call another that locks.
struct Shared {
  std::mutex mutex;
  fs::path packed = ".";
  fs::path writable = ".";
  std::vector<std::string> paths;
  std::unordered_map<std::string, std::string> found;
};

Shared& shared() {
  static Shared* const instance = new Shared;
  return *instance;
}

// Whether the name, followed step by step, ever stands above the folder that it starts in.
bool climbsOut(const fs::path& name) {
  int depth = 0;
  for (const fs::path& step : name) {
    if (step == "..")
      --depth;
    else if (step != "." && !step.empty())
      ++depth;
    // Checked at each step, not at the end: a/../../b/c would end at depth 1 but stands at -1 on
    // its way.
    if (depth < 0) return true;
  }
  return false;
}

bool isFile(const fs::path& path) {
  std::error_code ignored;
  return fs::is_regular_file(path, ignored);
}

std::optional<std::string> readWhole(const fs::path& path) {
  if (!isFile(path)) return {};
  std::ifstream file(path, std::ios::binary | std::ios::ate);
  if (!file) return {};
  // Opened at its end, the file tells its size at once. Should it shrink meanwhile, gcount() cuts
  // the text to what was read.
  std::string bytes(static_cast<size_t>(std::max<std::streamoff>(file.tellg(), 0)), '\0');
  file.seekg(0);
  file.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
  bytes.resize(static_cast<size_t>(file.gcount()));
  return bytes;
}

std::string lookUp(const Shared& all, const fs::path& name) {
  if (name.is_absolute()) return isFile(name) ? name.string() : std::string();
  if (name.empty() || climbsOut(name)) return {};
  for (const std::string& path : all.paths) {
    if (isFile(fs::path(path) / name)) return (fs::path(path) / name).string();
  }
  return isFile(all.packed / name) ? (all.packed / name).string() : std::string();
}

// Only hits are remembered: a file that is missing now may arrive by download.
std::string find(std::string_view name) {
  Shared& all = shared();
  // Held during the search on the disk as well, so that a change of paths cannot clear the cache
  // just before an outdated hit is stored.
  const std::scoped_lock lock(all.mutex);
  const std::string key(name);
  if (const auto known = all.found.find(key); known != all.found.end()) return known->second;
  const std::string path = lookUp(all, fs::path(key));
  if (!path.empty()) all.found.emplace(key, path);
  return path;
}

}  // namespace

Files& files() {
  static Files instance;
  return instance;
}

void Files::start(const fs::path& packed, const fs::path& writable) {
  std::error_code ignored;
  fs::create_directories(writable, ignored);
  Shared& all = shared();
  const std::scoped_lock lock(all.mutex);
  all.packed = packed;
  all.writable = writable;
  all.paths.clear();
  all.found.clear();
}

std::string Files::writablePath() const {
  const std::scoped_lock lock(shared().mutex);
  // Joining an empty name adds the separator at the end.
  return (shared().writable / "").string();
}

void Files::addSearchPathInFront(const std::string& path) {
  // Comes before the lock because it takes the same one.
  removeSearchPath(path);
  const std::scoped_lock lock(shared().mutex);
  shared().paths.insert(shared().paths.begin(), path);
}

void Files::addSearchPath(const std::string& path) {
  removeSearchPath(path);
  const std::scoped_lock lock(shared().mutex);
  shared().paths.push_back(path);
}

void Files::removeSearchPath(const std::string& path) {
  const std::scoped_lock lock(shared().mutex);
  std::erase(shared().paths, path);
  shared().found.clear();
}

std::vector<std::string> Files::searchPaths() const {
  const std::scoped_lock lock(shared().mutex);
  return shared().paths;
}

std::string Files::fullPath(std::string_view name) const {
  const std::string path = find(name);
  return path.empty() ? std::string(name) : path;
}

bool Files::exists(std::string_view name) const { return !find(name).empty(); }

std::optional<std::string> Files::read(std::string_view name) const {
  const std::string path = find(name);
  if (path.empty()) return {};
  return readWhole(path);
}

std::optional<std::string> Files::readPacked(std::string_view name) const {
  fs::path packed;
  {
    const std::scoped_lock lock(shared().mutex);
    packed = shared().packed;
  }
  const fs::path file(name);
  // Joining an absolute path would replace the packed folder instead of extending it.
  if (file.is_absolute() || climbsOut(file)) return {};
  return readWhole(packed / file);
}

void Files::clearPathCache() {
  const std::scoped_lock lock(shared().mutex);
  shared().found.clear();
}

}  // namespace eng
