#pragma once
// The bars of entry buttons in the city.

#include "Classes/CfgDescCpp/EntryGroupCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class EntryGroupCfgMaster
    : public CCfgKeyMaster<&vo::EntryGroupCfgSet::entrygroupcfg, &vo::EntryGroupCfg::entrygroupid> {
public:
  const Row* getEntryGroupCfg(uint32_t id) const {
    return find(id, __func__, "%s. Not found the cfg! EntryGroupID=%u");
  }

  // The group that an entry belongs to; 0 when it belongs to none.
  uint32_t getEntryGroupID(uint32_t entry) const {
    return idListing(&Row::entryid, entry, &Row::entrygroupid);
  }

private:
  // An entry belongs to one group only.
  int SetCfg() override;
  const char* repeatedKeyLine() const override {
    return "%s, The key is already exist! EntryGroupID=%u";
  }
};
