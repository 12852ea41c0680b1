// The arena's store: each role has its own few offers for medals, drawn anew after a while.
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/rules/Arena.h"
#include "server/Feature.h"
#include "server/Lists.h"
#include "server/features/arena/Standing.h"
#include "server/roles/Awards.h"
#include "server/roles/Profile.h"

namespace server {
namespace {

constexpr uint32_t kItems[] = {vmsg::ITEM_ID_SWEEP_CARD, 101, 202, 212, vmsg::ITEM_ID_RELIVE,
                               vmsg::ITEM_ID_BULLETS};
constexpr uint32_t kFragments[] = {1001, 1002, 1003, 1004, 1005, 1006,
                                   1007, 1008, 1009, 1010, 1011, 1012};

// One drawing takes four of the six items and two of the twelve fragments, so a role has six
// offers. An offer of the first shelf is three of one item for 30 medals together. Since the
// offers of a shelf are all different, there can't be more of them than ids.
constexpr struct Shelf {
  vmsg::THING_TYPE kind;
  std::span<const uint32_t> ids;
  size_t offers;   // all different
  uint32_t count;  // of the thing in each
  uint32_t medals;
} kShelves[] = {
    {vmsg::THING_ITEM, kItems, 4, 3, 30},
    {vmsg::THING_FRAGMENT, kFragments, 2, 2, 60},
};

void fill(Role& role, const Shelf& shelf) {
  for (const uint32_t id : drawSome(shelf.ids, shelf.offers)) {
    vmsg::CSArenaStroeItem& offer = *role.add_arena_goods();
    offer.set_itemtype(shelf.kind);
    offer.set_itemid(id);
    offer.set_itemcnt(shelf.count);
    offer.set_arenamoney(shelf.medals);
    offer.set_itembought(0);
  }
}

// The time is that of the drawing, not of the next one. A paid refresh sets it too, so the full
// wait begins again.
void drawGoods(Role& role) {
  role.clear_arena_goods();
  role.set_arena_goods_time(now());
  for (const Shelf& shelf : kShelves) fill(role, shelf);
}

// Shows the role as it is at the call, so the handlers call it after all their changes.
void showStore(Call& call, vmsg::CSArenaStroeInfo& store) {
  const Role& role = call.role();
  store.set_arenamoney(role.arena_coins());
  store.set_lastrefreshtime(static_cast<uint32_t>(role.arena_goods_time()));
  *store.mutable_itemlst() = role.arena_goods();
  store.set_maxrefreshcnt(privilege(role, vmsg::VIP_ARENA_STORE));
  store.set_refreshcnt(role.daily().arena_refreshes());
  call.carryBag(*store.mutable_baginfo());
}

void query(Call& call) {
  Role& role = call.role();
  // A time in the future, left by a clock that was set back, would hold up the next drawing for
  // just as long.
  role.set_arena_goods_time(atMostAhead(role.arena_goods_time()));
  // A role without goods has the time 0 and gets its first ones here. Only this query looks at the
  // age: buy() still sells from an old list until it is drawn anew.
  if (now() >= role.arena_goods_time() + the<CGlobalCfg>().row().arenastorerefreshtime())
    drawGoods(role);
  showStore(call, *call.reply().mutable_arenarespond()->mutable_storequeryrsp());
}

void buy(Call& call) {
  Role& role = call.role();
  const vmsg::CSArenaStroeBuyRqst& wanted = call.request.arenarequest().arenastorebuyrqst();
  require(wanted.itemidx() < static_cast<uint32_t>(role.arena_goods_size()));
  vmsg::CSArenaStroeItem& offer = *role.mutable_arena_goods(static_cast<int>(wanted.itemidx()));
  // The goods may have been drawn anew since the client saw them, and then the same index holds
  // another thing.
  require(offer.itemid() == wanted.itemcfgid());
  require(!offer.itembought(), Reason::SOLD_OUT);
  // Marked before the payment; if take() refuses, the turn is undone and the offer stands again.
  offer.set_itembought(1);
  take(role, {vmsg::THING_ARENA_COIN, 0, offer.arenamoney()});
  give(role, {offer.itemtype(), offer.itemid(), offer.itemcnt()});
  showStore(call, *call.reply().mutable_arenarespond()->mutable_storebuyrsp());
  // The client holds prices against the medals of that copy.
  arena::showState(role, call.notice(vmsg::CMD_ARENA_QUERY));
}

void refresh(Call& call) {
  Role& role = call.role();
  const uint32_t refreshes = role.daily().arena_refreshes();
  // With a privilege of 2, refreshes 0 and 1 pass and the third try has to wait for tomorrow.
  require(refreshes < privilege(role, vmsg::VIP_ARENA_STORE), Reason::TOMORROW);
  take(role, gold(rules::kArenaRefreshGold));
  role.mutable_daily()->set_arena_refreshes(refreshes + 1);
  drawGoods(role);
  showStore(call, *call.reply().mutable_arenarespond()->mutable_storerefreshrsp());
}

constexpr Command kCommands[] = {
    {vmsg::CMD_ARENA_QUERY_STORE, query},
    {vmsg::CMD_ARENA_BUY_STORE, buy},
    {vmsg::CMD_ARENA_REFRESH_STORE, refresh},
};

}  // namespace

Feature arenaStoreFeature() { return {.commands = kCommands}; }

}  // namespace server
