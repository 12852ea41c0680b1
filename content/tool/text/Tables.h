#pragma once
// Reads what the game's tables name, straight from content/tables, so that pictures, sounds and
// figures follow the tables. Knows only the outline of the text form: rows in braces, "Column:
// value".

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "content/tool/text/Source.h"

namespace content {

struct Named {
  std::string value;
  Line place;  // in the table, for mistakes
};

class Tables {
public:
  explicit Tables(std::filesystem::path folder) : m_folder(std::move(folder)) {}

  // Each value of "Table.Column" once, without "null" and "". "only" keeps the rows whose column
  // has one of the values: "Type:3,4,5".
  std::vector<Named> values(const Line& asking, const std::string& column,
                            const std::string& only = "");

  // The files that were read: what the caller's result depends on.
  const std::set<std::filesystem::path>& filesRead() const { return m_read; }

private:
  using Row = std::multimap<std::string, Named>;
  const std::vector<Row>& rows(const Line& asking, const std::string& table);

  std::filesystem::path m_folder;
  std::map<std::string, std::vector<Row>> m_rows;
  std::set<std::filesystem::path> m_read;
};

}  // namespace content
