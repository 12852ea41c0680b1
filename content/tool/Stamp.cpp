#include "content/tool/Stamp.h"

#include <fstream>

namespace content {

namespace fs = std::filesystem;

namespace {

// What is newer than the stamp comes from another description, to which it has moved.
void removeOld(const fs::path& stamp, const Files& made) {
  std::ifstream before(stamp);
  for (std::string file; std::getline(before, file);) {
    if (made.contains(file) || !fs::exists(file)) continue;
    if (fs::last_write_time(file) <= fs::last_write_time(stamp)) fs::remove_all(file);
  }
}

}  // namespace

void leaveStamp(const fs::path& stamp, const Files& read, const Files& made) {
  removeOld(stamp, made);

  fs::create_directories(stamp.parent_path());
  std::ofstream dependencies(stamp.string() + ".d");
  dependencies << stamp.string() << ":";
  for (const auto& file : read) dependencies << " " << file.string();
  dependencies << "\n";

  std::ofstream list(stamp);
  for (const auto& file : made) list << file.string() << "\n";
}

}  // namespace content
