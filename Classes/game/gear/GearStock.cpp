/*
 * Answers what the player can feed, advance or refit, from three sources: the gear that a subclass
 * lists in owned() and edibleFor(), the item counts of the bag, and the rules for prices and
 * steps. These answers are worked out anew on each call, so one holds only until the bag or the
 * gear changes. canAdvance() builds on hasAdvanceMaterials() and spareCopies(), and
 * notifyAdvance() asks it of the owned gear to set a badge.
 */
#include "Classes/game/gear/GearStock.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/CfgMaster/NotificationCfgMaster.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/login/UserObj.h"

using rules::Gear;

namespace {

constexpr uint32_t kLevelUpTag = 1;
constexpr uint32_t kAdvanceTag = 2;
// Only six can be chosen, so a stack of millions need not be listed to its end.
constexpr uint32_t kMostUnitsListed = 99;

bool isMaterial(uint32_t item) {
  const auto* const row = the<CItemCfgMaster>().GetItemCfgByID(item);
  return row && CItemCfgMaster::isMaterial(*row);
}

}  // namespace

std::optional<Gear> GearStock::find(uint64_t guid) const {
  for (const Gear& gear : owned()) {
    // Guid 0 marks what is not owned, so it never matches.
    if (guid != 0 && gear.guid == guid) return gear;
  }
  return {};
}

std::vector<Material> GearStock::findMat(const Gear& eater) const {
  std::vector<rules::ExpItem> items = rules::expItems(m_kind);
  if (m_kind == vmsg::THING_WEAPON) {
    std::erase_if(items, [](const rules::ExpItem& item) { return !isMaterial(item.cfgID); });
    std::ranges::sort(items, std::greater(), &rules::ExpItem::cfgID);
  }

  std::vector<Material> materials;
  for (const auto [item, exp] : items) {
    // Each unit becomes an entry of its own, told apart by its number: a stack of 3 gives units 0
    // to 2, a stack of 5000 stops at unit 98.
    const uint32_t units = std::min(the<BagControl>().getItemCnt(item), kMostUnitsListed);
    for (uint32_t unit = 0; unit < units; ++unit)
      materials.push_back({vmsg::THING_ITEM, item, item, exp, unit});
  }
  // Gear must stay behind the items, since the automatic choice in LevelUpTab counts on meeting
  // the items first.
  for (const Gear& gear : edibleFor(eater)) materials.push_back(Material::of(gear));
  return materials;
}

std::vector<Gear> GearStock::spareCopies(const Gear& gear) const {
  std::vector<Gear> copies = edibleFor(gear);
  std::erase_if(copies, [&](const Gear& other) { return other.cfgID != gear.cfgID; });
  std::ranges::stable_sort(copies, {}, &Gear::level);
  return copies;
}

bool GearStock::hasAdvanceMaterials(const Gear& gear, const rules::StarStep& step) const {
  return hasItems(step.price) && (step.copies == 0 || spareCopies(gear).size() >= step.copies);
}

bool GearStock::canAdvance(const Gear& gear) const {
  // No step, or a step without a nextCfgID, means no advance; a level equal to the cap is enough.
  const std::optional<rules::StarStep> step = rules::starStepOf(gear);
  return step && step->nextCfgID && gear.level >= step->levelCap &&
         the<UserObj>().canPayCoin(step->price.coins) && hasAdvanceMaterials(gear, *step);
}

bool GearStock::canRefit(const Gear& gear) {
  const std::optional<rules::Price> price = rules::refitPrice(gear);
  return price && hasItems(*price) && the<UserObj>().canPayCoin(price->coins);
}

bool GearStock::hasItems(const rules::Price& price) {
  return std::ranges::all_of(price.items, [](const rules::Need& need) {
    return the<BagControl>().getItemCnt(need.cfgID) >= need.count;
  });
}

void GearStock::notifyLvUp(uint32_t entry) const {
  const auto* const row = the<NotificationCfgMaster>().getNotificationCfg(entry, kLevelUpTag);
  if (!row) return;
  uint64_t items = 0;
  for (const rules::ExpItem& item : rules::expItems(m_kind))
    items += the<BagControl>().getItemCnt(item.cfgID);
  // Where the row has no first parameter, one item is enough. The result is pushed when it is
  // false as well.
  const bool isWorthIt = items >= elementOr(row->wordsparams(), 0, 1u);
  the<NotificationControl>().pushNotification(entry, kLevelUpTag, isWorthIt);
}

void GearStock::notifyAdvance(uint32_t entry) const {
  const bool isReady =
      std::ranges::any_of(owned(), [this](const Gear& gear) { return canAdvance(gear); });
  the<NotificationControl>().pushNotification(entry, kAdvanceTag, isReady);
}
