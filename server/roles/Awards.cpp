/*
 * Moves things into and out of a role. What is only counted goes through kStocks, which has a
 * getter and a setter for each such kind; equipment and weapons are made piece by piece, and
 * experience becomes levels, stamina and coins. give() refuses what does not fit, earn() mails it
 * instead, and take() refuses when too little is there. A list is worked through in order, so when
 * one thing is refused those before it have already been given or taken.
 */
#include "server/roles/Awards.h"

#include <algorithm>

#include "Classes/CfgMaster/DebrisCfgMaster.h"
#include "Classes/CfgMaster/DotaItemCfgMaster.h"
#include "Classes/CfgMaster/ExpCfgMaster.h"
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/CfgMaster/PlayerGrowCfgMaster.h"
#include "server/Limits.h"
#include "server/Refusal.h"
#include "server/roles/Belongings.h"
#include "server/roles/Mails.h"

namespace server {
namespace {

constexpr uint64_t kStaminaForALevel = 20;
constexpr uint64_t kExperienceForACoin = 2;

constexpr char kOwedTitle[] = "Your bag was full";
constexpr char kOwedBody[] = "There was no room for this, so we have kept it for you.";

// A kind of things that are only counted.
struct Stock {
  uint32_t kind;
  Reason lack;
  // Kinds with a single count, such as coins, ignore the id.
  uint64_t (*get)(const Role&, uint32_t id);
  void (*set)(Role&, uint32_t id, uint32_t count);
};

uint64_t itemsOf(const Role& role, uint32_t id) {
  for (const vmsg::CSBagCellInfo& cell : role.bag().celllst()) {
    if (cell.iteminfo().itemcfgid() == id) return cell.iteminfo().itemcnt();
  }
  return 0;
}

// One stack for each item.
void setItems(Role& role, uint32_t id, uint32_t count) {
  known(the<CItemCfgMaster>().GetItemCfgByID(id));
  auto& cells = *role.mutable_bag()->mutable_celllst();
  const auto stack = std::ranges::find_if(
      cells, [id](const auto& cell) { return cell.iteminfo().itemcfgid() == id; });
  // 0 comes only from take(), which has just counted at least one, so the stack is there to erase.
  // Empty stacks do not stay and take up no cell.
  if (count == 0) return void(cells.erase(stack));

  vmsg::CSBagCellInfo& cell = stack != cells.end() ? *stack : addCell(role, vmsg::THING_ITEM);
  cell.mutable_iteminfo()->set_itemcfgid(id);
  cell.mutable_iteminfo()->set_itemcnt(count);
}

uint64_t fragmentsOf(const Role& role, uint32_t id) {
  const auto& bag = role.fragments().debrisinfos();
  const auto found = std::ranges::find(bag, id, &vmsg::CSDebrisInfo::debriscfgid);
  return found != bag.end() ? found->debriscnt() : 0;
}

void setFragments(Role& role, uint32_t id, uint32_t count) {
  known(the<CDebrisCfgMaster>().GetDebrisCfgByID(id));
  auto& bag = *role.mutable_fragments()->mutable_debrisinfos();
  const auto found = std::ranges::find(bag, id, &vmsg::CSDebrisInfo::debriscfgid);
  if (count == 0) return void(bag.erase(found));

  vmsg::CSDebrisInfo& fragment = found != bag.end() ? *found : *bag.Add();
  fragment.set_debriscfgid(id);
  fragment.set_debriscnt(count);
}

uint64_t partsOf(const Role& role, uint32_t id) {
  const auto& bag = role.parts().items();
  const auto found = std::ranges::find(bag, id, &vmsg::CSDotaItem::dotaitemid);
  return found != bag.end() ? found->dotaitemcnt() : 0;
}

void setParts(Role& role, uint32_t id, uint32_t count) {
  known(the<DotaItemCfgMaster>().getDotaItemCfg(id));
  auto& bag = *role.mutable_parts()->mutable_items();
  const auto found = std::ranges::find(bag, id, &vmsg::CSDotaItem::dotaitemid);
  if (count == 0) return void(bag.erase(found));

  vmsg::CSDotaItem& part = found != bag.end() ? *found : *bag.Add();
  part.set_dotaitemid(id);
  part.set_dotaitemcnt(count);
}

// Both kinds of items share one stack for an id. Equipment, weapons and experience are not here,
// so a price in them is refused, and so is held().
constexpr Stock kStocks[] = {
    {vmsg::THING_ITEM, Reason::MISSING, itemsOf, setItems},
    {vmsg::THING_SPECIAL_ITEM, Reason::MISSING, itemsOf, setItems},
    {vmsg::THING_FRAGMENT, Reason::MISSING, fragmentsOf, setFragments},
    {vmsg::THING_PART, Reason::MISSING, partsOf, setParts},
    {vmsg::THING_COIN, Reason::COIN,
     [](const Role& role, uint32_t) -> uint64_t { return role.player().coin(); },
     [](Role& role, uint32_t, uint32_t count) { role.mutable_player()->set_coin(count); }},
    {vmsg::THING_GOLD, Reason::GOLD,
     [](const Role& role, uint32_t) -> uint64_t { return role.gold().gold(); },
     [](Role& role, uint32_t, uint32_t count) { role.mutable_gold()->set_gold(count); }},
    {vmsg::THING_MANUAL, Reason::STAMINA,
     [](const Role& role, uint32_t) -> uint64_t { return role.player().remainmanual(); },
     [](Role& role, uint32_t, uint32_t count) { role.mutable_player()->set_remainmanual(count); }},
    {vmsg::THING_ARENA_COIN, Reason::MISSING,
     [](const Role& role, uint32_t) -> uint64_t { return role.arena_coins(); },
     [](Role& role, uint32_t, uint32_t count) { role.set_arena_coins(count); }},
};

const Stock& stockOf(uint32_t kind) {
  const auto* const found = std::ranges::find(kStocks, kind, &Stock::kind);
  require(found != std::end(kStocks));
  return *found;
}

// At the top level the bar fills up once more; what comes then is worth coins.
void giveExperience(Role& role, uint64_t count) {
  vmsg::CSPlayerInfo& player = *role.mutable_player();
  uint64_t left = player.exp() + bounded(count);
  const int levels = the<PlayerGrowCfgMaster>().rows().size();
  while (static_cast<int>(player.level()) < levels) {
    const auto* const row = the<ExpCfgMaster>().getExpCfgByID(player.level());
    // Experience counts from the start of the level. With 100 needed at level 1 and 200 at level
    // 2, a role of level 1 with 50 that gets 180 has 230, rises once and keeps 130.
    if (!row || left < row->exp()) break;
    left -= row->exp();
    player.set_level(player.level() + 1);
    give(role, stamina(kStaminaForALevel));
  }
  const auto* const row = the<ExpCfgMaster>().getExpCfgByID(player.level());
  // Below the top the loop leaves less than a full bar, or has found no row, so spare is 0. At the
  // top, with a bar of 200, 150 and 100 more make 250: the bar stays at 200 and the 50 to spare
  // give 25 coins.
  const uint64_t spare = row && left > row->exp() ? left - row->exp() : 0;
  player.set_exp(bounded(left - spare));
  // No more than has come now is paid for, even if the bar held too much before.
  give(role, coins(std::min(spare, count) / kExperienceForACoin));
}

// How many of them can be given.
uint64_t roomFor(const Role& role, const Thing& thing) {
  switch (thing.kind) {
    case vmsg::THING_EQUIPMENT:
      // Each piece needs a cell of its own.
      return std::min<uint64_t>(thing.count, freeCells(role));
    case vmsg::THING_WEAPON:
      return std::min<uint64_t>(thing.count, freeWeaponPlaces(role));
    case vmsg::THING_ITEM:
    case vmsg::THING_SPECIAL_ITEM:
      // More of an item that is there goes onto its stack; only a new one needs a cell.
      return itemsOf(role, thing.id) > 0 || freeCells(role) > 0 ? thing.count : 0;
    default:
      return thing.count;
  }
}

}  // namespace

void give(Role& role, const Thing& thing) {
  if (thing.count == 0) return;
  // All or nothing, and before anything changes: with 3 free cells, 5 pieces of equipment are
  // refused whole.
  require(roomFor(role, thing) == thing.count,
          thing.kind == vmsg::THING_WEAPON ? Reason::ARMOURY_FULL : Reason::BAG_FULL);

  if (thing.kind == vmsg::THING_EXP) {
    giveExperience(role, thing.count);
  } else if (thing.kind == vmsg::THING_EQUIPMENT) {
    for (uint64_t i = 0; i < thing.count; ++i) putInBag(role, newEquipment(role, thing.id));
  } else if (thing.kind == vmsg::THING_WEAPON) {
    for (uint64_t i = 0; i < thing.count; ++i) {
      role.mutable_weapons()->mutable_weapons()->Add(newWeapon(role, thing.id));
    }
  } else {
    const Stock& stock = stockOf(thing.kind);
    stock.set(role, thing.id, bounded(stock.get(role, thing.id) + bounded(thing.count)));
  }
}

void give(Role& role, const Things& things) {
  for (const Thing& thing : things) give(role, thing);
}

Things givePackage(Role& role, uint32_t package) {
  // Drawn once, so that the caller hears of the very things that were given.
  Things things = drawPackage(package);
  give(role, things);
  return things;
}

bool earn(Role& role, const Things& things) {
  Things owed;
  for (const Thing& thing : things) {
    // Asked anew for each thing, since those before it may have filled cells. With 3 free, 5
    // pieces of equipment leave 3 in the bag and 2 in the mail.
    const uint64_t room = roomFor(role, thing);
    give(role, Thing{thing.kind, thing.id, room});
    if (room < thing.count) owed.push_back({thing.kind, thing.id, thing.count - room});
  }
  if (!owed.empty()) sendMail(role, kOwedTitle, kOwedBody, owed);
  return owed.empty();
}

void take(Role& role, const Thing& price) {
  // Before stockOf(), so that a price of nothing is accepted for any kind.
  if (price.count == 0) return;
  const Stock& stock = stockOf(price.kind);
  const uint64_t count = stock.get(role, price.id);
  require(count >= price.count, stock.lack);
  stock.set(role, price.id, bounded(count - price.count));
}

void take(Role& role, const Things& prices) {
  // A thing listed twice is counted against what is left: with 5 held, a price of 3 and 3 fails at
  // the second.
  for (const Thing& price : prices) take(role, price);
}

uint64_t held(const Role& role, uint32_t kind, uint32_t id) { return stockOf(kind).get(role, id); }

}  // namespace server
