/*
 * Reads a file of rules and holds tables against them. The constructor sorts the lines into keys,
 * counted tables, kinds of things and reference rules. Then check looks for repeated keys, for
 * gaps in the counting and for references without a target, and gathers complaints instead of
 * stopping at the first. A bad rule, in contrast, throws while the rules are read.
 */
#include "content/tables/checker/References.h"

#include <algorithm>
#include <fstream>
#include <sstream>

namespace {

std::vector<std::string> split(const std::string& text, char separator) {
  std::vector<std::string> parts;
  std::istringstream stream(text);
  for (std::string part; std::getline(stream, part, separator);) {
    // Empty parts are dropped, so several spaces in a row separate words like one.
    if (!part.empty()) parts.push_back(part);
  }
  return parts;
}

std::string fill(std::string pattern, const std::string& name) {
  // Goes on behind the inserted name, so a name that contains {} itself is not filled again.
  for (size_t at = 0; (at = pattern.find("{}", at)) != std::string::npos; at += name.size()) {
    pattern.replace(at, 2, name);
  }
  return pattern;
}

// Such values stand for "no reference", so complaint lets them pass without a lookup.
bool namesNothing(const std::string& value) {
  return value.empty() || value == "0" || value == "null";
}

}  // namespace

References::References(const std::filesystem::path& rules) {
  std::ifstream file(rules);
  if (!file) throw std::runtime_error(rules.string() + " can not be read");
  int number = 0;
  for (std::string line; std::getline(file, line);) {
    ++number;
    if (line.empty() || line.front() == '#') continue;
    try {
      addRules(line);
    } catch (const std::exception& error) {
      // Adds the place to whatever the parsing threw, including the error of std::stoi for a bad
      // number in a "count" line.
      throw std::runtime_error(rules.string() + ":" + std::to_string(number) + ": " + error.what());
    }
  }
}

void References::addRules(const std::string& line) {
  if (line.starts_with("key ") || line.starts_with("count ")) return addKeyRule(split(line, ' '));
  const size_t arrow = line.find(" -> ");
  if (arrow == std::string::npos) throw std::runtime_error("expected \"COLUMN -> TARGET\"");
  std::vector<std::string> columns = split(line.substr(0, arrow), ' ');
  const std::string right = line.substr(arrow + 4);

  Rule rule;
  if (right.starts_with("thing ")) {
    rule.kindColumn = right.substr(6);
  } else if (right.find("{}") != std::string::npos) {
    rule.target.keyOrPath = right;
  } else {
    const std::vector<std::string> parts = split(right, '.');
    if (parts.size() != 2) throw std::runtime_error("expected TABLE.KEY or a path with {}");
    rule.target = {parts[0], parts[1]};
  }
  // Tells where the ids of one kind lead. Rules that end in "-> thing COLUMN" look the kind up
  // during the check, so the order of the lines does not matter.
  if (columns.front() == "thing" && columns.size() == 2) {
    m_things[columns[1]] = rule.target;
    return;
  }

  if (const auto when = std::find(columns.begin(), columns.end(), "when"); when != columns.end()) {
    const std::vector<std::string> words(when + 1, columns.end());
    // After "when" come two words, as in "Type 3", or three, as in "Type not 3"; the column is the
    // first and the value the last in both.
    const bool negated = words.size() == 3 && words[1] == "not";
    if (words.size() != 2 && !negated) throw std::runtime_error("expected \"when COLUMN VALUE\"");
    rule.condition = {words.front(), words.back(), !negated};
    // The words were copied above; what is left are the columns, which all share the condition and
    // the target.
    columns.erase(when, columns.end());
  }
  for (const std::string& column : columns) {
    std::vector<std::string> path = split(column, '.');
    if (path.size() < 2) throw std::runtime_error("expected TABLE.COLUMN, got " + column);
    rule.table = path.front();
    // More than one dot leads into nested columns: "A.b.c" is table A with the path b, c.
    rule.path.assign(path.begin() + 1, path.end());
    m_rules.push_back(rule);
  }
}

void References::addKeyRule(const std::vector<std::string>& words) {
  if (words.size() < 3) throw std::runtime_error("expected key TABLE COLUMN, or count 1 TABLE");
  if (words[0] == "key") {
    // A table may have several keys, each from a line of its own; the columns within one line form
    // a single key together.
    m_keys.emplace(words[1], std::vector(words.begin() + 2, words.end()));
    return;
  }
  for (size_t i = 2; i < words.size(); ++i) m_counted[words[i]] = std::stoi(words[1]);
}

std::vector<std::string> References::check(
    Tables& tables, const std::optional<std::filesystem::path>& resources) const {
  std::vector<std::string> complaints;
  for (const std::string& table : tables.names()) {
    const auto [first, last] = m_keys.equal_range(table);
    // Without a rule of its own, a table must have no repeats in its first column.
    if (first == last) findRepeats(tables, table, {tables.firstColumn(table)}, complaints);
    for (auto key = first; key != last; ++key) findRepeats(tables, table, key->second, complaints);
  }
  for (const auto& [table, first] : m_counted) findGap(tables, table, first, complaints);
  for (const Rule& rule : m_rules) {
    tables.forEach(rule.table, rule.path, [&](const Value& value) {
      const std::string wrong = complaint(rule, value, tables, resources);
      if (wrong.empty()) return;
      complaints.push_back(tables.place(rule.table, value) + rule.path.back() + " \"" + value.text +
                           "\": " + wrong);
    });
  }
  return complaints;
}

void References::findRepeats(Tables& tables, const std::string& table,
                             const std::vector<std::string>& columns,
                             std::vector<std::string>& complaints) const {
  std::set<std::string> seen;
  // Walks the rows by the first column of the key and reads the other columns from the same row.
  // Rows clash only if all columns are equal: "A 1, B 2" and "A 1, B 3" may stand together.
  tables.forEach(table, {columns.front()}, [&](const Value& value) {
    std::string key;
    for (const std::string& column : columns) {
      key += (key.empty() ? "" : ", ") + column + " " + columnText(value.row, column);
    }
    if (seen.insert(key).second) return;
    complaints.push_back(tables.place(table, value) + "another row has " + key + " already");
  });
}

// Only the first one: behind it all rows are wrong.
void References::findGap(Tables& tables, const std::string& table, int first,
                         std::vector<std::string>& complaints) const {
  const std::string column = tables.firstColumn(table);
  int next = first;
  bool isFound = false;
  tables.forEach(table, {column}, [&](const Value& value) {
    // Counts on for each value, right or wrong. With 1, 2, 4, 5 the 4 is reported as "expected 3",
    // and the 5 is passed over.
    const std::string expected = std::to_string(next++);
    if (isFound || value.text == expected) return;
    isFound = true;
    complaints.push_back(tables.place(table, value) + "expected " + column + " " + expected +
                         ", as the rows are counted without gaps");
  });
}

// An empty result means that nothing is wrong, or that the rule does not apply to this row.
std::string References::complaint(const Rule& rule, const Value& value, Tables& tables,
                                  const std::optional<std::filesystem::path>& resources) const {
  if (namesNothing(value.text)) return {};
  if (const auto& condition = rule.condition) {
    const bool equal = columnText(value.row, condition->column) == condition->value;
    // Skips the row unless the comparison turns out as the rule wants: for "not 3" a row with 3 is
    // equal, which differs from the wanted false.
    if (equal != condition->equal) return {};
  }

  const Target* target = &rule.target;
  if (!rule.kindColumn.empty()) {
    // Kinds without a table, such as coins, need no id.
    const auto kind = m_things.find(columnText(value.row, rule.kindColumn));
    if (kind == m_things.end()) return {};
    target = &kind->second;
  }
  if (target->table.empty()) {
    const std::string path = fill(target->keyOrPath, value.text);
    // Without a resource folder files can not be looked up, so these references pass.
    return !resources || std::filesystem::exists(*resources / path) ? "" : "there is no " + path;
  }
  if (tables.values(target->table, target->keyOrPath).contains(value.text)) return {};
  return target->table + " has no such " + target->keyOrPath;
}
