#pragma once
// The four ways to strengthen the hero's genes, and what each costs.

#include <algorithm>

#include "Classes/CfgDescCpp/PlayerEnforceCfg.pb.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"

namespace rules {

enum GeneType : uint32_t { GENE_REGULAR = 1, GENE_ADVANCED = 2, GENE_MASTER = 3, GENE_SUPER = 4 };

// THING_COIN or THING_GOLD.
constexpr uint32_t geneCurrency(uint32_t type) {
  return type == GENE_REGULAR ? vmsg::THING_COIN : vmsg::THING_GOLD;
}

// The most points of each gene. The row is that of the player's level.
inline uint32_t geneCap(const com::cfg::vo::PlayerEnforceCfg& row) {
  return static_cast<uint32_t>(std::max(row.enforcetotalmax(), 0));
}

// 0 for an unknown type.
inline uint32_t genePrice(const com::cfg::vo::PlayerEnforceCfg& row, uint32_t type) {
  const uint32_t prices[] = {0, row.regularcost(), row.advancedcost(), row.mastercost(),
                             row.supercost()};
  return type <= GENE_SUPER ? prices[type] : 0;
}

}  // namespace rules
