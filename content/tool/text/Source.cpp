/*
 * Reads indented text into a tree of lines. readSource takes the file in whole, lets a Splitter
 * cut each line into a verb, words and options, and notes how deep the line is indented; nest then
 * turns these depths into blocks. Each line carries its file and number from the start, so a
 * mistake found while splitting, nesting or much later can name its place.
 */
#include "content/tool/text/Source.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <fstream>
#include <sstream>

namespace content {

namespace {

// The file is read as binary, so lines that end in \r\n keep their \r; as a blank it does no harm.
bool isBlank(char c) { return c == ' ' || c == '\t' || c == '\r'; }

// Splits one line at blanks outside quotes.
class Splitter {
public:
  Splitter(Line& line, std::string_view text) : m_line(line), m_text(text) {}

  void split() {
    while (skipBlanks()) take(word());
  }

private:
  bool skipBlanks() {
    while (m_at < m_text.size() && isBlank(m_text[m_at])) ++m_at;
    // Only a # at the start of a word begins a comment: "F#3" stays whole.
    return m_at < m_text.size() && m_text[m_at] != '#';
  }

  Word word() {
    Word word;
    while (m_at < m_text.size() && !isBlank(m_text[m_at])) {
      const char c = m_text[m_at++];
      if (c == '"') {
        const auto end = m_text.find('"', m_at);
        if (end == std::string_view::npos) fail(m_line, "a closing \"");
        // Quoted text joins what stands next to it, so over="C4 A3m" is one option whose text
        // holds a blank.
        word.text += m_text.substr(m_at, end - m_at);
        word.quoted = true;
        m_at = end + 1;
      } else if (c == '=' && word.key.empty() && !word.quoted) {
        // What was read so far becomes the key, and the text starts again for the value. A later
        // "=" is plain text: a=b=c has the key a and the text "b=c".
        word.key.swap(word.text);
        if (word.key.empty()) fail(m_line, "a name before \"=\"");
      } else {
        word.text += c;
      }
    }
    return word;
  }

  void take(Word word) {
    // Options are sorted out first, so they may stand anywhere in the line; the first word without
    // a key is the verb.
    if (!word.key.empty()) {
      m_line.options.push_back(std::move(word));
    } else if (m_line.verb.empty()) {
      m_line.verb = std::move(word.text);
    } else {
      m_line.words.push_back(std::move(word));
    }
  }

  Line& m_line;
  std::string_view m_text;
  size_t m_at = 0;
};

struct Indented {
  size_t depth;
  Line line;
};

// Moves the lines deeper than their forerunner into its block.
std::vector<Line> nest(std::vector<Indented>& lines, size_t& at, size_t depth) {
  std::vector<Line> block;
  while (at < lines.size() && lines[at].depth >= depth) {
    // Depths of 0, 4 and 2 end here: the line at 2 closes the block at 4 but is still deeper than
    // 0, so it belongs to neither.
    if (lines[at].depth > depth) fail(lines[at].line, "the indentation of the line above");
    block.push_back(std::move(lines[at++].line));
    if (at < lines.size() && lines[at].depth > depth) {
      // The first deeper line sets the depth of the block. The call moves at past the whole block,
      // so the loop goes on with the next line of its own depth.
      block.back().block = nest(lines, at, lines[at].depth);
    }
  }
  return block;
}

}  // namespace

const Word* Line::option(std::string_view key) const {
  for (const Word& word : options) {
    // Of a key given twice, the first one counts. The pointer is good only as long as the line's
    // options stay unchanged.
    if (word.key == key) return &word;
  }
  return nullptr;
}

void fail(const Line& line, const std::string& expected) {
  throw Mistake(line.file + ":" + std::to_string(line.number) + ": expected " + expected);
}

double readNumber(const Line& line, std::string_view text) {
  double value = 0;
  const char* end = text.data() + text.size();
  // The number has to reach the end of the text, so "12px" fails, and so does "+3", as from_chars
  // takes no plus sign. Infinity and NaN can be written but are turned down, too.
  if (text.empty() || std::from_chars(text.data(), end, value).ptr != end ||
      !std::isfinite(value)) {
    fail(line, "a number, not \"" + std::string(text) + "\"");
  }
  return value;
}

std::string readWhole(const std::filesystem::path& file) {
  std::ifstream in(file, std::ios::binary);
  if (!in) throw Mistake(file.string() + ": cannot be read");
  std::ostringstream text;
  text << in.rdbuf();
  return text.str();
}

std::vector<Line> readSource(const std::filesystem::path& file) {
  std::istringstream in(readWhole(file));
  std::vector<Indented> lines;
  int number = 0;
  for (std::string text; std::getline(in, text);) {
    // Counted before empty lines are skipped, so that the numbers match those in an editor.
    Line line{.file = file.string(), .number = ++number};
    Splitter(line, text).split();
    if (line.verb.empty() && line.options.empty()) continue;
    if (line.verb.empty()) fail(line, "a statement before the options");
    // The depth is a count of characters: a tab is worth as much as one blank.
    lines.push_back({text.find_first_not_of(" \t"), std::move(line)});
  }
  size_t at = 0;
  // Starts at depth 0, so an indented first line is a mistake.
  return nest(lines, at, 0);
}

std::vector<Line> readSources(const std::filesystem::path& folder, std::string_view extension) {
  std::vector<std::filesystem::path> files;
  for (const auto& entry : std::filesystem::directory_iterator(folder)) {
    if (entry.path().extension() == extension) files.push_back(entry.path());
  }
  // The folder is listed in no fixed order; sorting gives the same result on each machine.
  std::sort(files.begin(), files.end());
  std::vector<Line> all;
  for (const auto& file : files) std::ranges::move(readSource(file), std::back_inserter(all));
  return all;
}

}  // namespace content
