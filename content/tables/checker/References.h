// Follows the rules of content/tables/references: which column names which row or file, and what no
// two rows of a table may share.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "content/tables/checker/Tables.h"

class References {
public:
  // Throws std::runtime_error, with the line, when a rule can not be understood.
  explicit References(const std::filesystem::path& rules);

  // Every repeated key, gap and reference that leads nowhere, as "FILE:LINE:COLUMN: what is
  // wrong". Files are looked for below "resources"; without it only rows are.
  std::vector<std::string> check(Tables& tables,
                                 const std::optional<std::filesystem::path>& resources) const;

private:
  struct Target {
    std::string table;  // empty for a file
    std::string keyOrPath;
  };
  struct Condition {
    std::string column;
    std::string value;
    bool equal;
  };
  struct Rule {
    std::string table;
    std::vector<std::string> path;
    std::optional<Condition> condition;
    std::string kindColumn;  // for things: the neighbour that tells the kind
    Target target;
  };

  void addRules(const std::string& line);
  void addKeyRule(const std::vector<std::string>& words);
  void findRepeats(Tables& tables, const std::string& table,
                   const std::vector<std::string>& columns,
                   std::vector<std::string>& complaints) const;
  void findGap(Tables& tables, const std::string& table, int first,
               std::vector<std::string>& complaints) const;
  std::string complaint(const Rule& rule, const Value& value, Tables& tables,
                        const std::optional<std::filesystem::path>& resources) const;

  std::multimap<std::string, std::vector<std::string>> m_keys;  // columns by table
  std::map<std::string, int> m_counted;                         // the first number by table
  std::vector<Rule> m_rules;
  std::map<std::string, Target> m_things;
};
