#pragma once
// A JSON document whose values remember their line, so that a mistake in a file that people edit is
// told with its place. Broken JSON is such a mistake too.

#include <filesystem>
#include <string>
#include <vector>

namespace content {

struct Json {
  enum class Type { none, flag, number, text, list, object };

  Type type = Type::none;
  int line = 0;
  bool flag = false;
  double number = 0;
  std::string text = {};
  std::string key = {};          // of an object's member
  std::vector<Json> items = {};  // of a list or an object, in the file's order

  // The member's value, null when it is missing.
  const Json* find(std::string_view name) const;
};

Json readJson(const std::filesystem::path& file);

}  // namespace content
