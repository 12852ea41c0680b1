#pragma once
// The four ways to strengthen the hero's genes, and what each costs.

#include <algorithm>

#include "Classes/CfgDescCpp/PlayerEnforceCfg.pb.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"

namespace rules {

// THING_COIN or THING_GOLD.
constexpr uint32_t geneCurrency(uint32_t type) {
  return type == vmsg::GENE_REGULAR ? vmsg::THING_COIN : vmsg::THING_GOLD;
}

// The most points of each gene. The row is that of the player's level.
inline uint32_t geneCap(const com::cfg::vo::PlayerEnforceCfg& row) {
  return static_cast<uint32_t>(std::max(row.enforcetotalmax(), 0));
}

// How far each gene may fall, but by the best type. How far they may rise is in the rows.
constexpr int kWorstGeneChange = -3;

// 0 for an unknown type.
inline uint32_t genePrice(const com::cfg::vo::PlayerEnforceCfg& row, uint32_t type) {
  const uint32_t prices[] = {0, row.regularcost(), row.advancedcost(), row.mastercost(),
                             row.supercost()};
  return type <= vmsg::GENE_SUPER ? prices[type] : 0;
}

}  // namespace rules
