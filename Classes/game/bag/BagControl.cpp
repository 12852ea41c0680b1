/*
 * Keeps the player's bag, answers questions about its cells and hands out the panels around it.
 * Each answer that carries a bag goes through setBagInfo, which stores it, takes off what is
 * already in use and then renews the badges. After that the handlers refresh the panels and
 * controls that depend on the bag.
 */
#include "Classes/game/bag/BagControl.h"

#include <algorithm>
#include <map>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/net/Backlog.h"
#include "Classes/basic/widget/Thing.h"
#include "Classes/basic/widget/ThingSlot.h"
#include "Classes/game/bag/CBuyItemPanel.h"
#include "Classes/game/bag/EquipInfoPanel.h"
#include "Classes/game/bag/ItemInfoPanel.h"
#include "Classes/game/bag/OtherRoleInfoPanel.h"
#include "Classes/game/bag/PackageInfoPanel.h"
#include "Classes/game/bag/RoleInfoPanel.h"
#include "Classes/game/bag/WornEquipment.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/equiplib/EquipLibControl.h"
#include "Classes/game/evolution/EvolutionControl.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/nihility/CNihilityControl.h"
#include "Classes/game/refit/RefitControl.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/game/warmap/WarMapControl.h"

namespace {

constexpr uint32_t kBetterEquipmentTag = 1;

template <class Test>
int firstCell(const vmsg::CSBagInfo& bag, Test test) {
  // Returns the index the cell itself carries, which need not be its place in the list, or -1 if
  // no cell passes the test.
  const auto cell = std::ranges::find_if(bag.celllst(), test);
  return cell == bag.celllst().end() ? -1 : cell->index();
}

// What the player has used since the server filled the bag. It must not come back with that.
std::map<uint32_t, uint32_t> itemsInUse() {
  // Adds up, by item, the requests the backlog still owes an answer. Two uses of item 7 with
  // counts 2 and 1, and one refill paid with item 7, give 4.
  std::map<uint32_t, uint32_t> counts;
  the<Backlog>().forEachOwed([&](const vmsg::VCli2LogicSvrMsg& request) {
    const auto& consumed = request.bagrqst().consumeitem_rqst();
    const auto& refill = request.warmaprequest().buybullet_rqst();
    // A request of another kind reads here as the defaults, a count of 0 and no item used, and so
    // adds nothing.
    if (consumed.cnt() > 0) counts[consumed.cfgid()] += consumed.cnt();
    if (refill.isuseitem()) ++counts[static_cast<uint32_t>(refill.itemid())];
  });
  return counts;
}

}  // namespace

// --- What is in it

uint32_t BagControl::getEquipCnt(uint32_t equipment) const {
  // Counts cells, one for each piece of that equipment.
  return static_cast<uint32_t>(
      std::ranges::count_if(getBagInfo().celllst(), [equipment](const vmsg::CSBagCellInfo& cell) {
        return holdsEquipment(cell) && cell.equipinfo().equipid() == equipment;
      }));
}

int BagControl::getIdxByItemCfgID(uint32_t item) const {
  return firstCell(getBagInfo(), [item](const vmsg::CSBagCellInfo& cell) {
    return cell.has_iteminfo() && cell.iteminfo().itemcfgid() == item;
  });
}

int BagControl::getIdxByEquipGUID(uint64_t guid) const {
  return firstCell(getBagInfo(), [guid](const vmsg::CSBagCellInfo& cell) {
    return holdsEquipment(cell) && cell.equipinfo().equipguid() == guid;
  });
}

int BagControl::getEmptyCellCnt() const {
  // Subtracted as signed 64-bit numbers, so an overfull bag gives a negative count: a capacity of
  // 50 with 52 cells gives -2.
  return static_cast<int>(int64_t{getBagInfo().capacity()} - getBagInfo().celllst_size());
}

bool BagControl::hasAdvancedEquipInBag() const {
  return std::ranges::any_of(getBagInfo().celllst(), [](const vmsg::CSBagCellInfo& cell) {
    return holdsEquipment(cell) && isWorthWearing(cell.equipinfo());
  });
}

// Replaces the whole bag. The order matters: the deduction works on the new counts, and the badges
// must be judged after it.
void BagControl::setBagInfo(const vmsg::CSBagInfo& bag) {
  m_bag.replace(bag);
  // The counts are unsigned, so no more is taken off than is there: with 3 in the bag and 5 in
  // use, 0 remain, not a huge number.
  for (const auto& [item, count] : itemsInUse())
    updateItemCnt(item, getItemCnt(item) - std::min(count, getItemCnt(item)));
  notifyUses();
}

// Has each feature that spends things from the bag judge its badge again.
void BagControl::notifyUses() const {
  notifyAdvancedEquipInBag();
  the<CWeaponLibControl>().notifyWeaponLvUp();
  the<CWeaponLibControl>().notifyWeaponAdvance();
  the<EquipLibControl>().notifyEquipLvUp();
  the<EquipLibControl>().notifyEquipAdvance();
  the<EvolutionControl>().notifyEvolution();
  the<RefitControl>().notifyRefit();
}

void BagControl::notifyAdvancedEquipInBag() const {
  // The result is pushed even when it is false, so that the badge can go away again.
  the<NotificationControl>().pushNotification(ENTRY_ROLE, kBetterEquipmentTag,
                                              hasAdvancedEquipInBag());
}

void BagControl::resetOnConnClose() {
  eng::log("[trace]BagControl,reset data on connection close.");
  // Goes past setBagInfo, so no badge is renewed when the bag is emptied.
  m_bag.replace({});
}

void BagControl::requestOtherRoleInfo(uint32_t uin) {
  // Opened before the request, because updateOtherRoleInfo reaches the panel only while it is
  // open.
  getOtherRoleInfoPanel().open();
  the<LoginControl>().getProxy().sendQueryOtherPlayerInfoRqst(uin);
}

// --- Answers

// Many panels ask for the bag when they open, and wait for this.
void BagControl::onBag(const vmsg::CSQueryBagInfoRsp& reply) {
  // The bag must be in place before the controls below are told, as they may read it.
  setBagInfo(reply.baginfo());
  updateBag();
  the<CNihilityControl>().doQueryBagRsp();
  the<CLevelControl>().doQueryBagRsp();
  the<CWeaponLibControl>().doQueryMaterialBagRsp();
}

void BagControl::onBagNews(const vmsg::CSBagInfoNotify& news) {
  setBagInfo(news.baginfo());
  // The package panel comes up only if the news names a package.
  if (news.has_pkgid()) getPackageInfoPanel().showPackage(news.pkgid());
}

// What is worn comes first: the badge of better equipment holds the bag against it.
void BagControl::onWornChanged(const vmsg::CSBagInfo& bag, const vmsg::CSPlayerDetailInfo& detail) {
  the<UserObj>().updateUserDetailInfo(detail);
  setBagInfo(bag);
  updateBag();
}

// The bag stays as it is here, so the badges aren't renewed, unlike in onWornChanged.
void BagControl::onDetail(const vmsg::CSPlayerDetailInfo& detail) {
  the<UserObj>().updateUserDetailInfo(detail);
  updateBag();
}

void BagControl::onBought(const vmsg::CSBuyItemRsp& reply) {
  setBagInfo(reply.baginfo());
  // The purchase is done, so its panel closes if it is still open.
  m_buyItemPanel.ifOpen(&CBuyItemPanel::close);
  the<CLevelControl>().doBuyItemRsp();
  the<WarMapControl>().refreshWarMap();
}

void BagControl::onConsumed(const vmsg::CSConsumeItemRsp& reply) { setBagInfo(reply.baginfo()); }

void BagControl::onPackageOpened(const vmsg::CSOpenPackageRsp& reply) {
  setBagInfo(reply.baginfo());
  updateBag();
  for (const Thing& award : thingsOf(reply.awardlst())) {
    if (award.type != vmsg::THING_COIN) floatAward(award);  // coins float their own tip
  }
}

// --- Panels

void BagControl::explain(uint32_t thingType, uint32_t cfgID, uint32_t count) {
  // The panel is opened first and filled afterwards.
  getItemInfoPanel().open();
  getItemInfoPanel().updateInfo(cfgID, thingType, false, count, -1);
}

void BagControl::explain(const ThingSlot& slot) {
  // An empty slot explains nothing. A count below 1 is raised to 1, so a slot with a count of 0 is
  // still explained as one thing.
  if (const IconCell* thing = slot.thing())
    explain(thing->getType(), thing->getCfgID(), std::max(thing->getCnt(), 1));
}

ItemInfoPanel& BagControl::getItemInfoPanel() { return m_itemInfoPanel.get(); }
EquipInfoPanel& BagControl::getEquipInfoPanel() { return m_equipInfoPanel.get(); }
PackageInfoPanel& BagControl::getPackageInfoPanel() { return m_packageInfoPanel.get(); }
CBuyItemPanel& BagControl::getBuyItemPanel() { return m_buyItemPanel.get(); }
RoleInfoPanel& BagControl::getRoleInfoPanel() { return m_roleInfoPanel.get(); }
OtherRoleInfoPanel& BagControl::getOtherRoleInfoPanel() { return m_otherRoleInfoPanel.get(); }

// Leaves a closed panel alone, so the handlers can call this without asking whether it is showing.
void BagControl::updateBag() { m_roleInfoPanel.ifOpen(&RoleInfoPanel::updateUI); }
void BagControl::updateOtherRoleInfo() {
  m_otherRoleInfoPanel.ifOpen(&OtherRoleInfoPanel::updateUI);
}
