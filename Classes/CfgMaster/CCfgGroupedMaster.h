#pragma once
// The master of a table with a key, whose rows also belong together by another column, such as the
// stages of each chapter.

#include <unordered_map>

#include "Classes/CfgMaster/CCfgKeyMaster.h"

template <CfgRows Rows, auto Group, auto... Columns>
class CCfgGroupedMaster : public CCfgKeyMaster<Rows, Columns...> {
protected:
  using Row = typename decltype(Rows)::Row;

  // In the order of the file; none for a group that is not there.
  const std::vector<const Row*>& rowsOf(uint32_t group) const {
    static const std::vector<const Row*> none;
    const auto found = m_groups.find(group);
    return found == m_groups.end() ? none : found->second;
  }

private:
  int SetCfg() override {
    for (const Row& row : this->rows()) m_groups[std::invoke(Group, row)].push_back(&row);
    return CCfgKeyMaster<Rows, Columns...>::SetCfg();
  }
  void Clear() override {
    CCfgKeyMaster<Rows, Columns...>::Clear();
    m_groups.clear();
  }

  std::unordered_map<uint32_t, std::vector<const Row*>> m_groups;
};
