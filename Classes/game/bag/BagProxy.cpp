/*
 * Ties each bag command to the code that takes its answer, and fills in the requests that
 * BagControl passes on. The constructor sets up the table of answers; from then on a reply goes to
 * BagControl, directly or through a small function above that picks the needed fields. The proxy
 * keeps no bag data of its own. Answers come later, so a send method gives its caller no result.
 */
#include "Classes/game/bag/BagProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/bag/BagControl.h"

namespace {

// Putting on and taking off answer with two message types that share these two fields, hence the
// template. Bag and detail are passed on together, because a piece that moves between bag and body
// changes both.
template <class Reply>
void onWornChanged(const Reply& reply) {
  the<BagControl>().onWornChanged(reply.baginfo(), reply.playerdetailinfo());
}

// Only the player's detail is taken from this answer; the bag stays as it is.
void onArmorChanged(const vmsg::CSChangeArmorRsp& reply) {
  the<BagControl>().onDetail(reply.playerdetailinfo());
}

// The answer names only the cell.
void onSold(const vmsg::CSBagSellRsp&) { the<BagControl>().sendQueryBagInfoRqst(); }

// Gives the two commands at the end of the table a handler, though nothing is to be done for them
// by themselves.
void ignore() {}

}  // namespace

BagProxy::BagProxy() {
  // A row names the command, the message group, the field in it and the function that gets that
  // field. A new request needs its row here, or its answer reaches nobody.
  listen({
      REPLY(vmsg::CMD_BAG_QUERY, bagrespond, querybaginfo_rsp, the<BagControl>().onBag),
      REPLY(vmsg::CMD_BAG_WEAR_EQUIP, bagrespond, wearequip_rsp, onWornChanged),
      REPLY(vmsg::CMD_BAG_TAKE_OFF_EQUIP, bagrespond, takeoffequip_rsp, onWornChanged),
      REPLY(vmsg::CMD_BAG_SELL, bagrespond, bagsell_rsp, onSold),
      REPLY(vmsg::CMD_PLAYER_CHANGE_ARMOR, playerrespond, changearmor_rsp, onArmorChanged),
      REPLY(vmsg::CMD_ITEM_OPEN_PACKAGE, itemrespond, openpackage_rsp,
            the<BagControl>().onPackageOpened),
      REPLY(vmsg::CMD_BAG_CHANGED_NOTIFY, bagrespond, baginfo_notify, the<BagControl>().onBagNews),
      REPLY(vmsg::CMD_BAG_BUY_ITEM, bagrespond, buyitem_rsp, the<BagControl>().onBought),
      REPLY(vmsg::CMD_BAG_CONSUME_ITEM, bagrespond, consumeitem_rsp, the<BagControl>().onConsumed),
      // Last, as a bag may come under either.
      REPLY_HEADER(vmsg::CMD_BAG_ENLARGE, ignore),
      REPLY_HEADER(vmsg::CMD_BAG_FULL_NOTIFY, ignore),
  });
}

void BagProxy::sendQueryBagInfoRqst() {
  // The query has no values, but the mutable call still matters: it marks the empty record as
  // present in the message.
  request(vmsg::CMD_BAG_QUERY)->mutable_bagrqst()->mutable_querybaginfo_rqst();
}

void BagProxy::sendTakeOnEquipRqst(int cell) {
  request(vmsg::CMD_BAG_WEAR_EQUIP)->mutable_bagrqst()->mutable_wearequip_rqst()->set_cellidx(cell);
}

void BagProxy::sendTakeOffEquipRqst(uint64_t guid) {
  Request rqst = request(vmsg::CMD_BAG_TAKE_OFF_EQUIP);
  rqst->mutable_bagrqst()->mutable_takeoffequip_rqst()->set_equipguid(guid);
}

// The command alone is the whole request, so no record is filled in.
void BagProxy::sendChangeArmorRqst() { request(vmsg::CMD_PLAYER_CHANGE_ARMOR); }

void BagProxy::sendEnlargeBagRqst(int cells) {
  request(vmsg::CMD_BAG_ENLARGE)->mutable_bagrqst()->mutable_enlarge_rqst()->set_enlargecnt(cells);
}

void BagProxy::sendBagSellRqst(int cell) {
  request(vmsg::CMD_BAG_SELL)->mutable_bagrqst()->mutable_bagsell_rqst()->set_bagidx(cell);
}

void BagProxy::sendBuyItemRqst(uint32_t thingType, uint32_t item, uint32_t count) {
  Request rqst = request(vmsg::CMD_BAG_BUY_ITEM);
  auto& purchase = *rqst->mutable_bagrqst()->mutable_buyitem_rqst();
  purchase.set_itemtype(thingType);
  purchase.set_itemcfgid(item);
  purchase.set_cnt(count);
}

void BagProxy::sendConsumeItemRqst(uint32_t thingType, uint32_t cfgID, int cell, uint32_t count) {
  Request rqst = request(vmsg::CMD_BAG_CONSUME_ITEM);
  auto& use = *rqst->mutable_bagrqst()->mutable_consumeitem_rqst();
  use.set_type(thingType);
  use.set_cfgid(cfgID);
  use.set_bagidx(cell);
  use.set_cnt(count);
}

// This one travels in the item group, not the bag group, and names both the cell and the package's
// id.
void BagProxy::sendOpenPackageRqst(int cell, uint32_t package) {
  Request rqst = request(vmsg::CMD_ITEM_OPEN_PACKAGE);
  auto& opening = *rqst->mutable_itemrequest()->mutable_openpackage_rqst();
  opening.set_packageidx(cell);
  opening.set_packagecfgid(package);
}
