// Coins for gold, a few times a day and dearer each time.
#include "Classes/CVLib/CVRandom.h"
#include "server/Feature.h"
#include "server/features/shops/Goods.h"
#include "server/roles/Awards.h"
#include "server/roles/Profile.h"

namespace server {
namespace {

// Sells coins in an amount that grows with the role's level, sometimes multiplied by luck. The
// offer is computed from the role and today's count of purchases, by the same function for a query
// and a purchase, so a player pays by the same rule he was shown.
constexpr uint32_t kBaseCoins = 5000;
constexpr uint32_t kCoinsPerLevel = 500;

// The purchases that these leave of a hundred bring their coins once.
constexpr struct {
  uint32_t multiplier;
  size_t inHundred;
} kLuck[] = {{2, 15}, {5, 4}, {10, 1}};

// Walks through the table and takes each row's share off the lot. Lots 0 to 14 double, 15 to 18
// give five times, 19 gives ten times, and the other 80 leave 1. A lot of 17 fails the first row,
// becomes 2, and is below 4 in the second.
uint32_t drawMultiplier() {
  size_t lot = CVLib::CRandom::Index(100);
  for (const auto& luck : kLuck) {
    if (lot < luck.inHundred) return luck.multiplier;
    lot -= luck.inHundred;
  }
  return 1;
}

vmsg::CSBuyCoinInfo offerFor(const Role& role) {
  const uint32_t bought = role.daily().coin_purchases();
  vmsg::CSBuyCoinInfo offer;
  offer.set_maxcnt(privilege(role, vmsg::VIP_BUY_COIN));
  offer.set_remaincnt(privilegeLeft(role, vmsg::VIP_BUY_COIN, bought));
  offer.set_nextcostgold(priceOfPurchase(bought));
  offer.set_nextcoin(kBaseCoins + kCoinsPerLevel * role.player().level());
  return offer;
}

void query(Call& call) {
  *call.reply().mutable_playerrespond()->mutable_querybuycoin_rsp() = offerFor(call.role());
}

void buy(Call& call) {
  Role& role = call.role();
  // Taken before the purchase is counted, so price and coins are those of this purchase. The
  // answer then carries the next offer.
  const vmsg::CSBuyCoinInfo offer = offerFor(role);
  require(offer.remaincnt() > 0, Reason::TOMORROW);
  take(role, gold(offer.nextcostgold()));
  role.mutable_daily()->set_coin_purchases(role.daily().coin_purchases() + 1);

  auto& answer = *call.reply().mutable_playerrespond()->mutable_buycoin_rsp();
  answer.set_critmulti(drawMultiplier());
  // At level 10 the base is 5000 + 500 * 10 = 10000 coins, so a multiplier of 2 brings 20000.
  answer.set_coin(offer.nextcoin() * answer.critmulti());
  *answer.mutable_info() = offerFor(role);
  give(role, coins(answer.coin()));
}

constexpr Command kCommands[] = {
    {vmsg::CMD_PLAYER_QUERY_BUY_COIN, query},
    {vmsg::CMD_PLAYER_BUY_COIN, buy},
};

}  // namespace

Feature coinsFeature() { return {.commands = kCommands}; }

}  // namespace server
