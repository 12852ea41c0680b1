// One offer a day for everybody, with a stock that all share. Each role may buy each good once.
#include <algorithm>

#include "Classes/CVLib/CVRandom.h"
#include "server/Feature.h"
#include "server/Lists.h"
#include "server/ZoneState.pb.h"
#include "server/features/shops/Goods.h"
#include "server/roles/Awards.h"

namespace server {
namespace {

// For each good, and shared by the whole zone. It isn't a number for each role.
constexpr uint32_t kStock = 5;

// The rivals have been there first, and have left nothing of the last good.
void renew(ZoneState& zone) {
  // The day is stored with the goods: query compares it to know when to renew, and buy to turn
  // away goods of another day.
  zone.set_store_day(today());
  zone.clear_store_goods();
  for (const Good& good : drawGoods()) {
    vmsg::CSPanicBuyingStoreItem& item = *zone.add_store_goods();
    item.set_type(good.thing.kind);
    item.set_cfgid(good.thing.id);
    item.set_eachbuyingcnt(static_cast<uint32_t>(good.thing.count));
    item.set_consumingtype(good.price.kind);
    item.set_price(static_cast<uint32_t>(good.price.count));
    item.set_totalbuycnt(kStock);
    item.set_totalboughtcnt(static_cast<uint32_t>(CVLib::CRandom::Index(kStock)));
    // Stays 0 in the zone, since it differs from role to role. storeFor fills it in.
    item.set_mybuyingstatus(0);
  }
  // Needs at least one good, since an empty list has no last one.
  zone.mutable_store_goods()->rbegin()->set_totalboughtcnt(kStock);
}

// A slot is only a position and means another good tomorrow, so it is kept with what the role did
// today.
bool hasBought(const Role& role, uint32_t slot) {
  return has(role.daily().store_slots_bought(), slot);
}

vmsg::CSPanicBuyingStoreQueryRsp storeFor(const Role& role, const ZoneState& zone) {
  // A copy, so that one role's marks don't get into the goods that all share.
  vmsg::CSPanicBuyingStoreQueryRsp store;
  store.set_nextrefreshtime(static_cast<uint32_t>(midnightOf(today() + 1)));
  *store.mutable_items() = zone.store_goods();
  uint32_t slot = 0;
  // The slots are counted in the order of the zone's list, so the position the client sees is the
  // index that buy expects.
  for (auto& item : *store.mutable_items()) item.set_mybuyingstatus(hasBought(role, slot++));
  return store;
}

void query(Call& call) {
  // The store is renewed by the first who looks at it on a new day. buy never does this.
  if (call.zone().store_day() != today()) renew(call.zone());
  // buy refuses a role without this mark.
  call.role().mutable_daily()->set_saw_store(true);
  *call.reply().mutable_panicbuyingrespond()->mutable_status_query_response() =
      storeFor(call.role(), call.zone());
}

void buy(Call& call) {
  Role& role = call.role();
  ZoneState& zone = call.zone();
  const uint32_t slot = call.request.panicbuyingrequst().buying_request().idx();
  // Guards the access by index below. Before the first renewal the list is empty, and every slot
  // is refused.
  require(slot < static_cast<uint32_t>(zone.store_goods_size()));
  // Who has not looked today means yesterday's good, whatever lies in its place now.
  require(role.daily().saw_store() && zone.store_day() == today(), Reason::SOLD_OUT);
  require(!hasBought(role, slot), Reason::HAVE_ALREADY);
  vmsg::CSPanicBuyingStoreItem& item = *zone.mutable_store_goods(static_cast<int>(slot));
  // With a stock of 5, the fifth sale brings the count to 5, and the next buyer is refused.
  require(item.totalboughtcnt() < item.totalbuycnt(), Reason::SOLD_OUT);

  take(role, Thing{item.consumingtype(), 0, item.price()});
  give(role, Thing{item.type(), item.cfgid(), item.eachbuyingcnt()});
  // The item is the zone's own, so the stock shrinks for everybody.
  item.set_totalboughtcnt(item.totalboughtcnt() + 1);
  // Must come before storeFor, or the answer would show the good as not yet bought.
  role.mutable_daily()->add_store_slots_bought(slot);

  auto& answer = *call.reply().mutable_panicbuyingrespond()->mutable_buying_response();
  answer.set_type(item.type());
  answer.set_cfgid(item.cfgid());
  answer.set_cnt(item.eachbuyingcnt());
  *answer.mutable_curstatus() = storeFor(role, zone);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_STORE_QUERY_LIMITED, query},
    {vmsg::CMD_STORE_BUY_LIMITED, buy},
};

}  // namespace

Feature limitedStoreFeature() { return {.commands = kCommands}; }

}  // namespace server
