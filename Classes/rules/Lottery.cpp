/*
 * Builds the five offers anew from the global configuration's row on each call and picks one by
 * its kind. A batch costs the single price times its draws, lowered by the discount rate.
 */
#include "Classes/rules/Lottery.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"

namespace rules {

std::optional<LotteryOffer> lotteryOffer(uint32_t type) {
  const auto& row = the<CGlobalCfg>().row();
  // Multiplies before it divides, so the fraction is dropped only once: a price of 100 at a rate
  // of 9000 per 10000 makes 900.
  const auto batchOf = [&](uint64_t price) {
    return kDrawsOfBatch * price * row.weaponbatlotdiscount() / SYSTEM_RATIO_BASE;
  };
  const LotteryOffer offers[] = {
      {1, vmsg::THING_COIN, row.weaponlotnormalcoin()},
      {1, vmsg::THING_GOLD, row.weaponlotadvancegold()},
      {kDrawsOfBatch, vmsg::THING_COIN, batchOf(row.weaponlotnormalcoin())},
      {kDrawsOfBatch, vmsg::THING_GOLD, batchOf(row.weaponlotadvancegold())},
      {1, vmsg::THING_GOLD, row.weaponlotvipcost()},
  };
  if (type < 1 || type > std::size(offers)) return std::nullopt;
  return offers[type - 1];
}

}  // namespace rules
