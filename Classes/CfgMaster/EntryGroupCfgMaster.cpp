#include "Classes/CfgMaster/EntryGroupCfgMaster.h"

int EntryGroupCfgMaster::SetCfg() {
  CCfgKeyMaster::SetCfg();
  for (const Row& row : rows()) {
    for (const uint32_t entry : row.entryid()) {
      if (m_byEntry.emplace(entry, row.entrygroupid()).second) continue;
      cfgError("%s, The key is already exist! EntryGroupID=%u EntryID=%u", "SetCfg",
               row.entrygroupid(), entry);
      return -1;
    }
  }
  return 0;
}

void EntryGroupCfgMaster::Clear() {
  CCfgKeyMaster::Clear();
  m_byEntry.clear();
}
