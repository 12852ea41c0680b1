/*
 * Takes a stage's name from the normal or the elite map table, as the kind says. Any other kind
 * gives an empty name without a lookup, and so without a message.
 */
#include "Classes/CfgMaster/ItemDropTipCfgMaster.h"

#include "Classes/CfgMaster/EliteWarMapCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"

std::string ItemDropTipCfgMaster::getWarName(int kind, int stage) const {
  const auto id = static_cast<uint32_t>(stage);
  if (kind == WAR_NORMAL) {
    const auto* const row = the<CWarMapCfgMaster>().GetWarMapCfgByID(id);
    return row ? row->name() : std::string();
  }
  if (kind == WAR_ELITE) {
    const auto* const row = the<EliteWarMapCfgMaster>().getEliteWarMapCfg(id);
    return row ? row->name() : std::string();
  }
  return {};
}
