/*
 * Picks some map whose type matches and whose range of levels includes the floor. Both public
 * methods ask hasType first, so that an unknown type is reported as such and not as a floor
 * without maps.
 */
#include "Classes/CfgMaster/NihilityMapLibCfgMaster.h"

namespace {

bool fits(const vo::NihilityMapLibCfg& row, uint32_t type, uint32_t floor) {
  // Both ends count: a row from 10 to 20 fits floors 10 and 20, but not 21.
  return row.type() == type && row.minlevel() <= floor && floor <= row.maxlevel();
}

}  // namespace

bool CNihilityMapLibCfgMaster::hasType(uint32_t type, const CfgCaller& caller) const {
  if (firstRow([&](const Row& row) { return row.type() == type; })) return true;
  cfgError("%s, can not find type = %u nihility map cfg", caller, type);
  return false;
}

const vo::NihilityMapLibCfg* CNihilityMapLibCfgMaster::GetNihilityMapRandByType(
    uint32_t type, uint32_t floor) const {
  if (!hasType(type, __func__)) return nullptr;
  // A known type with no map for the floor gives null without a message.
  return anyRow([&](const Row& row) { return fits(row, type, floor); });
}

const vo::NihilityMapLibCfg* CNihilityMapLibCfgMaster::GetNihilityMapRandByTypeAndRes(
    uint32_t type, uint32_t floor, const std::string& ground) const {
  if (!hasType(type, __func__)) return nullptr;
  const Row* const map =
      anyRow([&](const Row& row) { return fits(row, type, floor) && row.foreid() == ground; });
  if (!map) {
    cfgError("%s, can not find type = %u, foreid = %s nihility map cfg", __func__, type, ground);
  }
  return map;
}
