/*
 * Turns the lists in each row round, so that a module or child entry leads back to its entry
 * without a search of the table. Clear must empty both maps before another load, since emplace
 * keeps the old pairs.
 */
#include "Classes/CfgMaster/EntryCfgMaster.h"

namespace {

uint32_t entryOf(const std::unordered_map<uint32_t, uint32_t>& entries, uint32_t key) {
  const auto found = entries.find(key);
  return found == entries.end() ? 0 : found->second;
}

}  // namespace

int EntryCfgMaster::SetCfg() {
  CCfgKeyMaster::SetCfg();
  for (const Row& row : rows()) {
    // The first row wins: if entries 1 and 2 both list child 5, its parent stays 1.
    for (const uint32_t child : row.childentryid()) m_byChild.emplace(child, row.entryid());
    for (const uint32_t module : row.moduleid()) m_byModule.emplace(module, row.entryid());
  }
  return 0;
}

void EntryCfgMaster::Clear() {
  CCfgKeyMaster::Clear();
  m_byChild.clear();
  m_byModule.clear();
}

uint32_t EntryCfgMaster::getEntryIDByModuleID(uint32_t module) const {
  return entryOf(m_byModule, module);
}

uint32_t EntryCfgMaster::getParentEntryID(uint32_t entry) const {
  return entryOf(m_byChild, entry);
}

std::vector<uint32_t> EntryCfgMaster::getLevelEntrys(uint32_t level) const {
  std::vector<uint32_t> entries;
  for (const Row& row : rows()) {
    if (level != 0 && row.needlevel() == level) entries.push_back(row.entryid());
  }
  return entries;
}
