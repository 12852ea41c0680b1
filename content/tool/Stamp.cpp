#include "content/tool/Stamp.h"

#include <fstream>

#include "content/tool/WholeFile.h"

namespace content {

namespace fs = std::filesystem;

namespace {

bool isBelow(const fs::path& folder, const fs::path& file) {
  const fs::path inside = file.lexically_normal().lexically_relative(folder.lexically_normal());
  return !inside.empty() && *inside.begin() != "..";
}

// What is newer than the stamp comes from another description, to which it has moved.
void removeOld(const fs::path& stamp, const fs::path& resources, const Files& made) {
  std::ifstream before(stamp);
  for (std::string name; std::getline(before, name);) {
    const fs::path file = resources / name;
    if (made.contains(file) || !isBelow(resources, file) || !fs::is_regular_file(file)) continue;
    if (fs::last_write_time(file) <= fs::last_write_time(stamp)) fs::remove(file);
  }
}

// A name as make and ninja read it.
std::string escaped(const fs::path& file) {
  std::string text;
  for (const char c : file.string()) {
    if (c == ' ') text += '\\';
    text += c;
  }
  return text;
}

}  // namespace

void leaveStamp(const fs::path& stamp, const fs::path& resources, const Files& read,
                const Files& made) {
  removeOld(stamp, resources, made);

  std::string dependencies = escaped(stamp) + ":";
  for (const Files* const files : {&read, &made}) {
    for (const auto& file : *files) dependencies += " " + escaped(file);
  }
  writeWhole(stamp.string() + ".d", dependencies + "\n");

  std::string list;
  for (const auto& file : made) list += file.lexically_relative(resources).string() + "\n";
  writeWhole(stamp, list);
}

}  // namespace content
