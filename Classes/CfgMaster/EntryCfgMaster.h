#pragma once
// The buttons that lead from the city to the features, as a tree.

#include <algorithm>

#include "Classes/CfgDescCpp/EntryCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class EntryCfgMaster : public CCfgKeyMaster<&vo::EntryCfgSet::entrycfg, &vo::EntryCfg::entryid> {
public:
  const Row* getEntryCfg(uint32_t id) const {
    return find(id, __func__, "%s. Not found the cfg! EntryID=%u");
  }

  // The first entry of the table that leads to a module; 0 when none does.
  uint32_t getEntryIDByModuleID(uint32_t module) const {
    const Row* const row = firstRow(
        [&](const Row& entry) { return std::ranges::count(entry.moduleid(), module) > 0; });
    return row ? row->entryid() : 0;
  }

private:
  const char* repeatedKeyLine() const override {
    return "%s, The key is already exist! EntryID=%u";
  }
};
