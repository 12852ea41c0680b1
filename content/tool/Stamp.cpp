#include "content/tool/Stamp.h"

#include <fstream>

namespace content {

namespace fs = std::filesystem;

void leaveStamp(const fs::path& stamp, const Files& read, const Files& made) {
  std::ifstream before(stamp);
  for (std::string file; std::getline(before, file);) {
    if (!made.contains(file)) fs::remove_all(file);
  }
  before.close();

  fs::create_directories(stamp.parent_path());
  std::ofstream dependencies(stamp.string() + ".d");
  dependencies << stamp.string() << ":";
  for (const auto& file : read) dependencies << " " << file.string();
  dependencies << "\n";

  std::ofstream list(stamp);
  for (const auto& file : made) list << file.string() << "\n";
}

}  // namespace content
