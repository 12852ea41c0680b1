#pragma once
// What the columns of the game's tables name, so that pictures and sounds follow the tables.

#include <filesystem>
#include <set>
#include <string>
#include <vector>

#include "content/tables/checker/Tables.h"
#include "content/tool/text/Source.h"

namespace content {

struct Named {
  std::string value;
  Line place;  // in the table, for mistakes
};

class TableNames {
public:
  // The folder of the tables' texts.
  explicit TableNames(const std::filesystem::path& folder);

  // Each value of "Table.Column" once, without "null" and "". "only" keeps the rows whose column
  // has one of the values: "Type:3,4,5".
  std::vector<Named> values(const Line& asking, const std::string& column,
                            const std::string& only = "");

  // The files that were read: what the caller's result depends on.
  const std::set<std::filesystem::path>& filesRead() const { return m_read; }

private:
  std::filesystem::path m_folder;
  Tables m_tables;
  std::set<std::filesystem::path> m_read;
};

}  // namespace content
