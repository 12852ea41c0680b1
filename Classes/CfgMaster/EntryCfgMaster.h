#pragma once
// The buttons that lead from the city to the features, as a tree.

#include <vector>

#include "Classes/CfgDescCpp/EntryCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class EntryCfgMaster : public CCfgKeyMaster<&vo::EntryCfgSet::entrycfg, &vo::EntryCfg::entryid> {
public:
  const Row* getEntryCfg(uint32_t id) const {
    return find(id, __func__, "%s. Not found the cfg! EntryID=%u");
  }

  // The first entry of the table that leads to a module, or holds another entry; 0 when none does.
  uint32_t getEntryIDByModuleID(uint32_t module) const {
    return idListing(&Row::moduleid, module, &Row::entryid);
  }
  uint32_t getParentEntryID(uint32_t entry) const {
    return idListing(&Row::childentryid, entry, &Row::entryid);
  }

  // The entries that open at a player level; those that need none belong to no level.
  std::vector<uint32_t> getLevelEntrys(uint32_t level) const {
    if (level == 0) return {};
    return idsWhere(&Row::needlevel, level, &Row::entryid);
  }

private:
  const char* repeatedKeyLine() const override {
    return "%s, The key is already exist! EntryID=%u";
  }
};
