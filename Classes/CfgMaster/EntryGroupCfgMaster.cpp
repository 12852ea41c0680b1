/*
 * Loads the groups and checks that no entry is listed twice, even within one group; the first
 * repeat ends the check with -1.
 */
#include "Classes/CfgMaster/EntryGroupCfgMaster.h"

#include <set>

int EntryGroupCfgMaster::SetCfg() {
  CCfgKeyMaster::SetCfg();
  std::set<uint32_t> seen;
  for (const Row& row : rows()) {
    for (const uint32_t entry : row.entryid()) {
      if (seen.insert(entry).second) continue;
      cfgError("%s, The key is already exist! EntryGroupID=%u EntryID=%u", "SetCfg",
               row.entrygroupid(), entry);
      return -1;
    }
  }
  return 0;
}
