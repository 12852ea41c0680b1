#pragma once
// The rows of a table by a column that several of them share, such as the stages of each chapter.

#include <functional>
#include <unordered_map>
#include <vector>

template <class Row>
class CfgGroups {
public:
  template <class Rows, class GroupOf>
  void build(const Rows& rows, GroupOf groupOf) {
    m_groups.clear();
    for (const Row& row : rows) m_groups[std::invoke(groupOf, row)].push_back(&row);
  }

  void clear() { m_groups.clear(); }

  // In the order of the file; none for a group that is not there.
  const std::vector<const Row*>& of(uint32_t group) const {
    static const std::vector<const Row*> none;
    const auto found = m_groups.find(group);
    return found == m_groups.end() ? none : found->second;
  }

private:
  std::unordered_map<uint32_t, std::vector<const Row*>> m_groups;
};
