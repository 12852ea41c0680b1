#pragma once
// The buttons that lead from the city to the features, as a tree.

#include <unordered_map>
#include <vector>

#include "Classes/CfgDescCpp/EntryCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class EntryCfgMaster : public CCfgKeyMaster<&vo::EntryCfgSet::entrycfg, &vo::EntryCfg::entryid> {
public:
  const Row* getEntryCfg(uint32_t id) const {
    return find(id, __func__, "%s. Not found the cfg! EntryID=%u");
  }

  // The entry that leads to a module or holds another entry; 0 when none does. When several do, it
  // is the first one of the table.
  uint32_t getEntryIDByModuleID(uint32_t module) const;
  uint32_t getParentEntryID(uint32_t entry) const;

  // The entries that open at a player level.
  std::vector<uint32_t> getLevelEntrys(uint32_t level) const;

private:
  int SetCfg() override;
  void Clear() override;
  const char* repeatedKeyLine() const override {
    return "%s, The key is already exist! EntryID=%u";
  }

  std::unordered_map<uint32_t, uint32_t> m_byModule;
  std::unordered_map<uint32_t, uint32_t> m_byChild;
};
