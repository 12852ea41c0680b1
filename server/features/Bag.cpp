// The bag: what the player sells from it, buys into it, uses up and unpacks.
#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/CfgMaster/PackageCfgMaster.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/rules/Prices.h"
#include "server/Feature.h"
#include "server/Limits.h"
#include "server/roles/Awards.h"
#include "server/roles/Belongings.h"

namespace server {
namespace {

constexpr uint32_t kMostBoughtAtOnce = 999;

void queryBag(Call& call) {
  call.carryBag(*call.reply().mutable_bagrespond()->mutable_querybaginfo_rsp()->mutable_baginfo());
}

// The price of the whole cell: equipment counts once, items by their number, so 15 items at 20
// coins bring 300. The price is widened before multiplying, since the product may not fit 32 bits.
// Only items have a mark that forbids the sale.
uint64_t worthOf(const vmsg::CSBagCellInfo& cell) {
  if (cell.has_equipinfo())
    return known(the<CEquipmentCfgMaster>().GetEquipCfgByID(cell.equipinfo().equipid()))
        .coinprice();
  const auto& row = known(the<CItemCfgMaster>().GetItemCfgByID(cell.iteminfo().itemcfgid()));
  require(row.cansell() == 1);
  return uint64_t{row.coinprice()} * cell.iteminfo().itemcnt();
}

void sell(Call& call) {
  const int index = call.request.bagrqst().bagsell_rqst().bagidx();
  // The cell is out of the bag before its worth is known. If worthOf() refuses, the turn is undone
  // and the cell is back.
  give(call.role(), coins(worthOf(takeCell(call.role(), index))));
  call.reply().mutable_bagrespond()->mutable_bagsell_rsp()->set_bagidx(index);
}

void buy(Call& call) {
  const auto& request = call.request.bagrqst().buyitem_rqst();
  require(request.itemtype() == vmsg::THING_ITEM);
  const auto& row = known(the<CItemCfgMaster>().GetItemCfgByID(request.itemcfgid()));
  // A price of 0 marks what the store doesn't sell; without this check it would be free.
  require(row.buyprice() > 0 && request.cnt() > 0 && request.cnt() <= kMostBoughtAtOnce);
  // buyPrice() gets the count, so this is the sum for all pieces in the currency of that item.
  take(call.role(), Thing{rules::buyCurrency(row), 0, rules::buyPrice(row, request.cnt())});
  give(call.role(), item(row.itemid(), request.cnt()));

  auto& answer = *call.reply().mutable_bagrespond()->mutable_buyitem_rsp();
  answer.set_itemtype(request.itemtype());
  answer.set_itemcfgid(request.itemcfgid());
  answer.set_cnt(request.cnt());
  call.carryBag(*answer.mutable_baginfo());
}

// Only medicine. The fight is the client's, and so is the healing.
void consume(Call& call) {
  const auto& request = call.request.bagrqst().consumeitem_rqst();
  require(request.type() == vmsg::THING_ITEM && request.cnt() > 0 &&
          request.cfgid() == ConstHelper(CONST_MEDICINE_ITEM));
  take(call.role(), item(request.cfgid(), request.cnt()));

  auto& answer = *call.reply().mutable_bagrespond()->mutable_consumeitem_rsp();
  answer.set_type(request.type());
  answer.set_cfgid(request.cfgid());
  answer.set_cnt(request.cnt());
  call.carryBag(*answer.mutable_baginfo());
}

void openPackage(Call& call) {
  Role& role = call.role();
  const uint32_t id = call.request.itemrequest().openpackage_rqst().packagecfgid();
  const auto& row = known(the<CPackageCfgMaster>().GetPackageCfgByID(id));
  // Taken first, which also makes sure that the player has one. When the level is too low, the
  // refusal brings the package back.
  take(role, item(id));
  require(role.player().level() >= row.openlv(), Reason::LEVEL);

  auto& answer = *call.reply().mutable_itemrespond()->mutable_openpackage_rsp();
  // The answer lists what givePackage() returns. The bag is added afterwards, so that it already
  // holds the awards and no longer the package.
  addAwards(*answer.mutable_awardlst(), givePackage(role, id));
  call.carryBag(*answer.mutable_baginfo());
}

void showBag(const Role& role, Message& news) {
  *news.mutable_bagrespond()->mutable_baginfo_notify()->mutable_baginfo() = role.bag();
}

// Roles of earlier versions have a smaller one.
void widenBag(Role& role) { role.mutable_bag()->set_capacity(kBagCells); }

constexpr Command kCommands[] = {
    {vmsg::CMD_BAG_QUERY, queryBag},
    {vmsg::CMD_BAG_SELL, sell},
    {vmsg::CMD_BAG_BUY_ITEM, buy},
    {vmsg::CMD_BAG_CONSUME_ITEM, consume},
    {vmsg::CMD_ITEM_OPEN_PACKAGE, openPackage},
};
// The news holds the whole bag, not the difference. sell() depends on it, since its reply names
// only the index, while the other replies here carry the bag themselves.
constexpr Push kPushes[] = {{vmsg::CMD_BAG_CHANGED_NOTIFY, showBag}};

}  // namespace

// An older role gets its wider bag with its next new day. For the others widenBag() sets the value
// they already have.
Feature bagFeature() { return {.commands = kCommands, .pushes = kPushes, .newDay = widenBag}; }

}  // namespace server
