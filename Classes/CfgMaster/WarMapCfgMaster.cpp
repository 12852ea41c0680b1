/*
 * Finds the lowest and highest stage id of a chapter by comparing ids, so the stages may stand in
 * any order.
 */
#include "Classes/CfgMaster/WarMapCfgMaster.h"

std::pair<uint32_t, uint32_t> CWarMapCfgMaster::GetIDXByWarID(uint32_t chapter) const {
  const auto& stages = getWarChapter(chapter);
  // Without this check the iterators below would point at no element.
  if (stages.empty()) {
    cfgError("%s, warid = %u have none cfg id !", __func__, chapter);
    return {0, 0};
  }
  const auto [lowest, highest] = std::minmax_element(
      stages.begin(), stages.end(), [](const Row* a, const Row* b) { return a->id() < b->id(); });
  return {(*lowest)->id(), (*highest)->id()};
}
