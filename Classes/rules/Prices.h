#pragma once
// What items cost when they are bought by the piece.

#include <cstdint>

#include "Classes/CfgDescCpp/ItemCfg.pb.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"

namespace rules {

// THING_COIN or THING_GOLD.
inline uint32_t buyCurrency(const com::cfg::vo::ItemCfg& item) {
  return item.buypricetype() == vmsg::THING_COIN ? vmsg::THING_COIN : vmsg::THING_GOLD;
}

// Several pieces are cheaper from the item's threshold on; a single one never is.
inline uint64_t buyPrice(const com::cfg::vo::ItemCfg& item, uint32_t count) {
  const uint64_t full = uint64_t{item.buyprice()} * count;
  if (count < 2 || count < item.discountthreshold()) return full;
  return static_cast<uint64_t>(static_cast<double>(full) *
                               (item.discount() / double{SYSTEM_RATIO_BASE}));
}

}  // namespace rules
