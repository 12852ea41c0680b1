#include "content/tool/WholeFile.h"

#include <fstream>
#include <stdexcept>

namespace fs = std::filesystem;

void writeWhole(const fs::path& file, std::string_view content) {
  if (file.has_parent_path()) fs::create_directories(file.parent_path());
  const fs::path part = file.string() + ".part";
  std::ofstream out(part, std::ios::binary);
  out << content;
  out.close();  // a disk that is full often shows only now
  std::error_code error;
  if (out) fs::rename(part, file, error);
  if (out && !error) return;
  fs::remove(part, error);
  throw std::runtime_error(file.string() + ": cannot be written");
}
