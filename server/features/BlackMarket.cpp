// Goods of the role's own, each to be had once, and new ones every six hours or for gold.
#include <algorithm>

#include "server/Feature.h"
#include "server/features/shops/Goods.h"
#include "server/roles/Awards.h"
#include "server/roles/Profile.h"

namespace server {
namespace {

// Sells goods from an offer that is stored in the role itself: the time it was drawn and a list of
// products. A query draws a new list once the old one is six hours old, a reset does so at once
// for gold, and a purchase marks one product as bought. All three answer with the whole market,
// built afresh from the role after the change.
constexpr int64_t kSecondsOfOffer = 6 * 60 * 60;
constexpr uint32_t kResetCost = 20;

// Replaces the whole list and starts the six hours anew, so after a reset too the full time runs
// from now.
void renew(Role& role) {
  role.set_market_time(now());
  role.clear_market_goods();
  for (const Good& good : drawGoods()) {
    vmsg::CSBlackProductInfo& product = *role.add_market_goods();
    product.set_producttype(good.thing.kind);
    product.set_productcfgid(good.thing.id);
    product.set_productcnt(static_cast<uint32_t>(good.thing.count));
    product.set_currtype(good.price.kind);
    product.set_currcnt(static_cast<uint32_t>(good.price.count));
    product.set_hasbought(0);
  }
}

uint32_t resetsLeft(const Role& role) {
  return privilegeLeft(role, vmsg::VIP_BLACK_MARKET, role.daily().market_resets());
}

vmsg::CSBlackMarketInfo marketOf(const Role& role) {
  const int64_t left = role.market_time() + kSecondsOfOffer - now();
  vmsg::CSBlackMarketInfo market;
  // A purchase does not renew the list, so the time left can be zero or less here. An offer drawn
  // 21700 seconds ago gives 21600 - 21700 = -100, which is sent as 1 instead of wrapping round in
  // the unsigned field.
  market.set_remaintime(static_cast<uint32_t>(std::clamp<int64_t>(left, 1, kSecondsOfOffer)));
  market.set_resetcost(kResetCost);
  market.set_remainresetcnt(resetsLeft(role));
  *market.mutable_products() = role.market_goods();
  return market;
}

void query(Call& call) {
  Role& role = call.role();
  role.set_market_time(atMostAhead(role.market_time()));
  if (now() - role.market_time() >= kSecondsOfOffer) renew(role);
  *call.reply().mutable_playerrespond()->mutable_queryblackmarket_rsp() = marketOf(role);
}

// Also when their time is over: one buys what one saw.
void buy(Call& call) {
  Role& role = call.role();
  const uint32_t slot = call.request.playerrequest().buyblackmarketrqst();
  // The slot is an index into the stored list. With an empty list no slot passes, so a query must
  // have drawn goods first.
  require(slot < static_cast<uint32_t>(role.market_goods_size()));
  vmsg::CSBlackProductInfo& product = *role.mutable_market_goods(static_cast<int>(slot));
  require(!product.hasbought(), Reason::HAVE_ALREADY);

  take(role, Thing{product.currtype(), 0, product.currcnt()});
  give(role, Thing{product.producttype(), product.productcfgid(), product.productcnt()});
  // The product is marked and stays in the list, so the slots of the others do not shift.
  product.set_hasbought(1);
  *call.reply().mutable_playerrespond()->mutable_buyblackmarket_rsp() = marketOf(role);
}

void reset(Call& call) {
  Role& role = call.role();
  require(resetsLeft(role) > 0, Reason::TOMORROW);
  take(role, gold(kResetCost));
  // Counted before the answer is built, so that it shows the resets left after this one.
  role.mutable_daily()->set_market_resets(role.daily().market_resets() + 1);
  renew(role);
  *call.reply().mutable_playerrespond()->mutable_resetblackmarket_rsp() = marketOf(role);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_PLAYER_QUERY_BLACK_MARKET, query},
    {vmsg::CMD_PLAYER_BUY_BLACK_MARKET, buy},
    {vmsg::CMD_PLAYER_RESET_BLACK_MARKET, reset},
};

}  // namespace

Feature blackMarketFeature() { return {.commands = kCommands}; }

}  // namespace server
