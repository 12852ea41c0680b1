/*
 * Reads tables from their text files and answers which values a column holds. values asks rows for
 * the table, and rows has a RowReader parse the file the first time and keeps the result for later
 * calls. A row maps column names to values, each with its place in the file, and may hold a name
 * several times. The reader does not know which columns a table has, so a column counts as
 * existing when some row gives it.
 */
#include "content/tool/text/Tables.h"

#include <algorithm>
#include <sstream>

namespace content {

namespace {

// Walks through protobuf text: names, values and braces, nothing else matters here.
class RowReader {
public:
  // Keeps a reference to the text, which therefore has to outlive the reader. In rows it is a
  // temporary that lasts until read has returned.
  RowReader(std::string file, const std::string& text) : m_file(std::move(file)), m_text(text) {}

  std::vector<std::multimap<std::string, Named>> read() {
    // An empty token means the end of the text, so next must not return one for anything else.
    for (std::string token = next(); !token.empty(); token = next()) take(token);
    return std::move(m_rows);
  }

private:
  void take(const std::string& token) {
    if (token == "{") {
      // Only an outer brace starts a row; braces further in just change the depth.
      if (m_depth++ == 0) m_rows.emplace_back();
    } else if (token == "}") {
      --m_depth;
    } else if (token == ":") {
      // The value is taken at each depth, or it would be read as a name next. Only fields directly
      // in the row are stored, so those of nested messages are left out.
      const std::string value = next();
      if (m_depth == 1) {
        m_rows.back().emplace(m_name, Named{value, {.file = m_file, .number = m_line}});
      }
    } else {
      m_name = token;
    }
  }

  std::string next() {
    skip();
    if (m_at >= m_text.size()) return "";
    const char first = m_text[m_at];
    if (first == '"') {
      // Without a closing quote the text runs to the end of the file.
      const size_t end = std::min(m_text.find('"', m_at + 1), m_text.size());
      const std::string quoted = m_text.substr(m_at + 1, end - m_at - 1);
      m_at = end + 1;
      // "" would look like the end of the text. As "null" it goes through, and values leaves it
      // out later.
      return quoted.empty() ? "null" : quoted;
    }
    // Each of these signs is a token by itself, even without blanks around it: "Id:3" gives Id, :
    // and 3.
    constexpr std::string_view signs = "{}:";
    size_t end = m_at + 1;
    if (signs.find(first) == std::string_view::npos) {
      end = std::min(m_text.find_first_of(" \t\r\n,;#\"{}:", m_at), m_text.size());
    }
    const std::string token = m_text.substr(m_at, end - m_at);
    m_at = end;
    return token;
  }

  void skip() {
    constexpr std::string_view blanks = " \t\r\n,;";
    for (; m_at < m_text.size(); ++m_at) {
      // Stops on the line break and not behind it, so that the next line of code counts it.
      if (m_text[m_at] == '#') m_at = std::min(m_text.find('\n', m_at), m_text.size() - 1);
      if (m_text[m_at] == '\n') ++m_line;
      if (blanks.find(m_text[m_at]) == std::string_view::npos) return;
    }
  }

  std::string m_file;
  const std::string& m_text;
  size_t m_at = 0;
  int m_line = 1;
  int m_depth = 0;
  std::string m_name;
  std::vector<std::multimap<std::string, Named>> m_rows;
};

}  // namespace

const std::vector<Tables::Row>& Tables::rows(const Line& asking, const std::string& table) {
  // The reference stays good while other tables are added, as a std::map does not move its
  // entries.
  const auto [found, isNew] = m_rows.try_emplace(table);
  if (!isNew) return found->second;
  const auto file = m_folder / (table + ".txt");
  if (!std::filesystem::exists(file)) fail(asking, "a table, \"" + table + "\" is none");
  m_read.insert(file);
  found->second = RowReader(file.string(), readWhole(file)).read();
  return found->second;
}

std::vector<Named> Tables::values(const Line& asking, const std::string& column,
                                  const std::string& only) {
  const auto dot = column.find('.');
  if (dot == std::string::npos) fail(asking, "Table.Column, not \"" + column + "\"");
  const auto colon = std::min(only.find(':'), only.size());
  const std::string filter = only.substr(0, colon);
  // For "Type:3,4,5" this is ",3,4,5,". A row with Type 4 is found as ",4,", while 45 is not.
  const std::string kept = "," + only.substr(std::min(colon + 1, only.size())) + ",";

  std::vector<Named> values;
  std::set<std::string> known;
  const std::string name = column.substr(dot + 1);
  const auto& all = rows(asking, column.substr(0, dot));
  const auto hasColumn = [&name](const Row& row) { return row.contains(name); };
  // A table without rows passes, since nothing in it could show which columns it has; the answer
  // is then empty.
  if (!all.empty() && std::none_of(all.begin(), all.end(), hasColumn)) {
    fail(asking, "a column, \"" + column + "\" is none");
  }
  for (const Row& row : all) {
    const auto test = row.find(filter);
    // With a filter, a row that lacks the filter's column is left out as well.
    if (!only.empty() &&
        (test == row.end() || kept.find("," + test->second.value + ",") == std::string::npos)) {
      continue;
    }
    // A repeated field stands in the row once for each value, so each of them is looked at.
    const auto [from, to] = row.equal_range(name);
    for (auto field = from; field != to; ++field) {
      const Named& named = field->second;
      // The first appearance wins, so the values keep the order of the file and a mistake points
      // to the first row that names it.
      if (named.value != "null" && known.insert(named.value).second) values.push_back(named);
    }
  }
  return values;
}

}  // namespace content
