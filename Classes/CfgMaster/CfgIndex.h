#pragma once
// Finds the rows of a table by key: one sorted list, which costs next to nothing to build because
// tables are written in the order of their keys. A lookup allocates nothing.

#include <algorithm>
#include <optional>
#include <utility>
#include <vector>

template <class Key>
class CfgIndex {
public:
  // Takes the key of every row, by position. The result is the first row whose key an earlier row
  // has already.
  template <class KeyAt>
  std::optional<int> build(int rowCount, KeyAt keyAt) {
    m_entries.clear();
    m_entries.reserve(static_cast<size_t>(rowCount));
    for (int i = 0; i < rowCount; ++i) m_entries.emplace_back(keyAt(i), i);
    return sort();
  }

  void clear() { m_entries.clear(); }

  // The position of the key's row.
  std::optional<int> find(const Key& key) const;

private:
  std::optional<int> sort();

  std::vector<std::pair<Key, int>> m_entries;
};

template <class Key>
std::optional<int> CfgIndex<Key>::find(const Key& key) const {
  const auto found = std::lower_bound(m_entries.begin(), m_entries.end(), std::pair(key, 0));
  if (found == m_entries.end() || found->first != key) return {};
  return found->second;
}

template <class Key>
std::optional<int> CfgIndex<Key>::sort() {
  if (!std::is_sorted(m_entries.begin(), m_entries.end())) {
    std::sort(m_entries.begin(), m_entries.end());
  }
  std::optional<int> firstRepeat;
  for (size_t i = 1; i < m_entries.size(); ++i) {
    if (m_entries[i].first != m_entries[i - 1].first) continue;
    firstRepeat = std::min(firstRepeat.value_or(m_entries[i].second), m_entries[i].second);
  }
  return firstRepeat;
}
