#include "content/tool/Stamp.h"

#include <fstream>

namespace content {

void leaveStamp(const std::filesystem::path& stamp, const std::set<std::filesystem::path>& read) {
  std::filesystem::create_directories(stamp.parent_path());
  std::ofstream dependencies(stamp.string() + ".d");
  dependencies << stamp.string() << ":";
  for (const auto& file : read) dependencies << " " << file.string();
  dependencies << "\n";
  std::ofstream(stamp) << "";
}

}  // namespace content
