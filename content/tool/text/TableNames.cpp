/*
 * Collects the different values of a table's column, each with the file and line where it first
 * appears. The rows come from m_tables, and each table asked for is noted in m_read, so filesRead
 * is complete only after the last call of values.
 */
#include "content/tool/text/TableNames.h"

#include <algorithm>

namespace content {

TableNames::TableNames(const std::filesystem::path& folder)
    : m_folder(folder), m_tables(VONDU_SCHEMAS, folder) {}

std::vector<Named> TableNames::values(const Line& asking, const std::string& column,
                                      const std::string& only) {
  // Without a dot the whole text is the table and the column is empty.
  const size_t dot = std::min(column.find('.'), column.size());
  const std::string table = column.substr(0, dot);
  const std::string name = column.substr(std::min(dot + 1, column.size()));
  if (!m_tables.hasColumn(table, name)) fail(asking, "a column, \"" + column + "\" is none");
  const std::filesystem::path file = m_folder / (table + ".txt");
  m_read.insert(file);

  const size_t colon = std::min(only.find(':'), only.size());
  const std::string filter = only.substr(0, colon);
  // Commas at both ends make whole values match: "3" is found in ",3,4,", but not in ",13,4,".
  const std::string kept = "," + only.substr(std::min(colon + 1, only.size())) + ",";
  std::vector<Named> values;
  // Known from the start, so these two are never added.
  std::set<std::string> known = {"", "null"};
  m_tables.forEach(table, {name}, [&](const Value& value) {
    const bool isKept =
        filter.empty() || kept.find("," + columnText(value.row, filter) + ",") != kept.npos;
    if (isKept && known.insert(value.text).second)
      values.push_back({value.text, {.file = file.string(), .number = value.line}});
  });
  return values;
}

}  // namespace content
