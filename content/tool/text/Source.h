#pragma once
// The text in which people describe content: one statement a line, blocks by indentation, then
// words, "quoted words" and key=value options; # starts a comment. Commands read a file with
// readSource and report every mistake with fail, so that it is told with its file and line.

#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

namespace content {

// Ends the command; the tool prints it and leaves with an error.
struct Mistake : std::runtime_error {
  using std::runtime_error::runtime_error;
};

struct Word {
  std::string key = {};  // of key=value, else empty
  std::string text = {};
  bool quoted = false;
};

struct Line {
  std::string file;
  int number = 0;
  std::string verb = {};
  std::vector<Word> words = {};    // without the verb and the options
  std::vector<Word> options = {};  // key=value
  std::vector<Line> block = {};    // the deeper indented lines below

  const Word* option(std::string_view key) const;
};

std::vector<Line> readSource(const std::filesystem::path& file);
// All files of a folder with the extension, ".art", one after the other by their names.
std::vector<Line> readSources(const std::filesystem::path& folder, std::string_view extension);
std::string readWhole(const std::filesystem::path& file);

[[noreturn]] void fail(const Line& line, const std::string& expected);

// The number that a text of the line is, and nothing else.
double readNumber(const Line& line, std::string_view text);

}  // namespace content
