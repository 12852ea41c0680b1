/*
 * Works out how weapons and equipment gain levels, stars and colours, and what that costs. Each
 * function picks the tables of the gear's kind through fromTables and then runs the same rule for
 * both. The row behind cfgID leads to the rest: its star and step give the level cap, and its
 * multiplier scales the experience of each level. Gear is taken by value or const reference, so
 * nothing here changes the caller's copy; fed returns the grown one.
 */
#include "Classes/rules/Growth.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/EquipExpItemCfgMaster.h"
#include "Classes/CfgMaster/EquipLevelCfgMaster.h"
#include "Classes/CfgMaster/EquipRefitAdditionCfgMaster.h"
#include "Classes/CfgMaster/EquipRefitCfgMaster.h"
#include "Classes/CfgMaster/EquipStarStepCfgMaster.h"
#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/CfgMaster/WeaponExpItemCfgMaster.h"
#include "Classes/CfgMaster/WeaponLevelCfgMaster.h"
#include "Classes/CfgMaster/WeaponRefitAdditionCfgMaster.h"
#include "Classes/CfgMaster/WeaponRefitCfgMaster.h"
#include "Classes/CfgMaster/WeaponStarStepCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"

namespace rules {
namespace {

// Where each kind has its numbers. All else is the same for both.
struct WeaponTables {
  static const auto* row(uint32_t id) { return the<CWeaponCfgMaster>().GetWeaponCfgByID(id); }
  static const auto& levels() { return the<CWeaponLevelCfgMaster>(); }
  static uint32_t topLevel() { return levels().GetMaxLevel(); }
  static const auto* level(uint32_t level) { return levels().GetWeaponLevelCfgByID(level); }
  static const auto* step(uint32_t star, uint32_t step) {
    return the<CWeaponStarStepCfgMaster>().GetWeaponStarStepCfgByStarAndStep(star, step);
  }
  // The lookup writes into found, which starts out empty, so one that fills in nothing yields the
  // id 0.
  static uint32_t idAt(const vo::WeaponCfg& row, uint32_t star, uint32_t step) {
    vo::WeaponCfg found;
    the<CWeaponCfgMaster>().GetWeaponCfgByStarAndStep(row.weaponid(), star, step, found);
    return found.cfgid();
  }
  static uint32_t copies(const vo::WeaponStarStepCfg& step) { return step.needweaponcnt(); }
  static const auto& items() { return the<CWeaponExpItemCfgMaster>(); }
  static const auto* item(uint32_t id) { return items().GetWeaponExpItemCfgByID(id); }
  static uint32_t exp(const vo::WeaponExpItemCfg& item) { return item.weaponexp(); }
  static uint32_t eatRatio() { return the<CGlobalCfg>().row().weaponeatradio(); }
  static uint32_t coinsPerUnit() { return the<CGlobalCfg>().row().weaponexpcoincost(); }
  static const auto& colors() { return the<CWeaponRefitAdditionCfgMaster>().rows(); }
  static const auto* refit(const vo::WeaponCfg& row, uint32_t color) {
    return the<CWeaponRefitCfgMaster>().GetCfg(row.weapontype(), color);
  }
  // Refitting a weapon costs no coins, only materials; this keeps the interface equal to that of
  // EquipTables.
  static uint32_t coins(const vo::WeaponRefitCfg&) { return 0; }
};

// Must offer the same names as WeaponTables, as the generic lambdas below are compiled against
// both.
struct EquipTables {
  static const auto* row(uint32_t id) { return the<CEquipmentCfgMaster>().GetEquipCfgByID(id); }
  static const auto& levels() { return the<CEquipLevelCfgMaster>(); }
  // Takes the number of rows for the highest level, so the table must list the levels from 1
  // without gaps.
  static uint32_t topLevel() { return static_cast<uint32_t>(levels().rows().size()); }
  static const auto* level(uint32_t level) { return levels().GetCfg(level); }
  static const auto* step(uint32_t star, uint32_t step) {
    return the<CEquipStarStepCfgMaster>().GetCfg(star, step);
  }
  static uint32_t idAt(const vo::EquipmentCfg& row, uint32_t star, uint32_t step) {
    const auto* const found =
        the<CEquipmentCfgMaster>().GetEquipCfgByStarStep(row.equipid(), star, step);
    return found ? found->equipcfgid() : 0;
  }
  static uint32_t copies(const vo::EquipStarStepCfg& step) { return step.needequipcnt(); }
  static const auto& items() { return the<CEquipExpItemCfgMaster>(); }
  static const auto* item(uint32_t id) { return items().GetEquipExpItemCfg(id); }
  static uint32_t exp(const vo::EquipExpItemCfg& item) { return item.equipexp(); }
  static uint32_t eatRatio() { return the<CGlobalCfg>().row().equipeatradio(); }
  static uint32_t coinsPerUnit() { return the<CGlobalCfg>().row().equipexpcoincost(); }
  static const auto& colors() { return the<CEquipRefitAdditionCfgMaster>().rows(); }
  static const auto* refit(const vo::EquipmentCfg& row, uint32_t color) {
    return the<CEquipRefitCfgMaster>().GetCfg(row.part(), color);
  }
  static uint32_t coins(const vo::EquipRefitCfg& refit) { return refit.costcoin(); }
};

// Both branches are compiled whatever the kind is, and their results must share a type. That is
// why many of the callers spell out the return type of their lambda. Any kind other than a weapon
// is read as equipment.
template <class Read>
auto fromTables(uint32_t kind, Read read) {
  return kind == vmsg::THING_WEAPON ? read(WeaponTables{}) : read(EquipTables{});
}

// What it takes to complete one of its levels.
std::optional<uint64_t> expOfLevel(const Gear& gear, uint32_t level) {
  return fromTables(gear.kind, [&](auto tables) -> std::optional<uint64_t> {
    const auto* const row = tables.row(gear.cfgID);
    const auto* const plain = row ? tables.level(level) : nullptr;
    if (!plain) return {};
    // The product is formed in 64 bits before the division, which drops the fraction.
    return uint64_t{plain->exp()} * row->expmulti() / SYSTEM_RATIO_BASE;
  });
}

// Stops at 0 where an unsigned difference would wrap: 5 less 8 is 0.
uint64_t minus(uint64_t a, uint64_t b) { return a - std::min(a, b); }

}  // namespace

uint32_t levelCap(const Gear& gear) {
  return fromTables(gear.kind, [&](auto tables) -> uint32_t {
    const auto* const row = tables.row(gear.cfgID);
    if (!row) return 0;
    const auto* const step = tables.step(row->initstar(), row->initstep());
    // The step's own limit never lifts the cap above the level table. Without a step row only the
    // table limits it, while gear without a row of its own has a cap of 0.
    return step ? std::min(step->needlevel(), tables.topLevel()) : tables.topLevel();
  });
}

uint64_t expToNextLevel(const Gear& gear) {
  // A level that the tables lack needs 0, just as gear at its cap does.
  return isAtCap(gear) ? 0 : minus(expOfLevel(gear, gear.level).value_or(0), gear.exp);
}

uint64_t expToCap(const Gear& gear) {
  uint64_t sum = 0;
  // Adds up whole levels, from the current one to the last below the cap; what the current level
  // already holds comes off at the end. At level 3 with 30 inside, a cap of 5 and needs of 100 and
  // 150, 220 are left.
  for (uint32_t level = gear.level, cap = levelCap(gear); level < cap; ++level)
    sum += expOfLevel(gear, level).value_or(0);
  return minus(sum, gear.exp);
}

// Shows how full the current level would be with more experience added, without moving on to the
// next level.
int expPercent(const Gear& gear, uint64_t more) {
  const std::optional<uint64_t> need = expOfLevel(gear, gear.level);
  if (!need) return 0;
  const uint64_t have = gear.exp + more;
  // A level that needs 0 counts as full here, which keeps the division below from dividing by 0. A
  // weapon at its cap shows 100, while equipment there still shows its real share.
  const bool isFull = have >= *need || (gear.kind == vmsg::THING_WEAPON && isAtCap(gear));
  return isFull ? 100 : static_cast<int>(have * 100 / *need);
}

// Fills level after level until the food or the levels run out. With needs of 100 and 150, gear at
// level 1 with 40 inside that is fed 200 eats 60, rises, and ends at level 2 with 140. Were the
// cap 2, it would stop there with 0, and the other 140 would be lost and missing from totalExp.
Gear fed(Gear gear, uint64_t exp) {
  for (const uint32_t cap = levelCap(gear); gear.level < cap; ++gear.level, gear.exp = 0) {
    const std::optional<uint64_t> need = expOfLevel(gear, gear.level);
    if (!need) break;
    const uint64_t eaten = std::min(exp, minus(*need, gear.exp));
    exp -= eaten;
    gear.exp += eaten;
    gear.totalExp += eaten;
    // Leaves before the loop's own step, which would raise the level and empty exp.
    if (gear.exp < *need) break;
  }
  return gear;
}

std::vector<ExpItem> expItems(uint32_t kind) {
  return fromTables(kind, [](auto tables) {
    std::vector<ExpItem> items;
    for (const auto& row : tables.items().rows())
      items.push_back({row.itemcfgid(), tables.exp(row)});
    return items;
  });
}

// Empty means that the item is no food for this kind, which differs from food worth 0.
std::optional<uint32_t> expOfItem(uint32_t kind, uint32_t item) {
  return fromTables(kind, [&](auto tables) -> std::optional<uint32_t> {
    const auto* const row = tables.item(item);
    if (!row) return {};
    return tables.exp(*row);
  });
}

uint64_t expOfGear(const Gear& gear) {
  return fromTables(gear.kind, [&](auto tables) -> uint64_t {
    const auto* const row = tables.row(gear.cfgID);
    // Gear used as food gives back a share of all that it was fed, plus the base worth of its row.
    // Without a row the share alone remains.
    return gear.totalExp * tables.eatRatio() / SYSTEM_RATIO_BASE + (row ? row->baseexp() : 0);
  });
}

uint64_t feedingCoins(uint32_t kind, uint64_t units) {
  return units * fromTables(kind, [](auto tables) { return tables.coinsPerUnit(); });
}

uint32_t starsOf(const Gear& gear) {
  return fromTables(gear.kind, [&](auto tables) -> uint32_t {
    const auto* const row = tables.row(gear.cfgID);
    return row ? row->initstar() : 0;
  });
}

std::optional<StarStep> starStepOf(const Gear& gear) {
  return fromTables(gear.kind, [&](auto tables) -> std::optional<StarStep> {
    const auto* const row = tables.row(gear.cfgID);
    const auto* const step = row ? tables.step(row->initstar(), row->initstep()) : nullptr;
    if (!step) return {};
    // The last step names itself as the next one. It then gets no next row, though its copies and
    // price are still filled in from the table.
    const bool isLast = step->nextstar() == step->star() && step->nextstep() == step->step();
    StarStep result{.levelCap = step->needlevel(),
                    .isLast = isLast,
                    .nextCfgID = isLast ? 0 : tables.idAt(*row, step->nextstar(), step->nextstep()),
                    .copies = tables.copies(*step),
                    .price = {.items = {}, .coins = step->costcoin()}};
    for (const auto& need : step->needs())
      result.price.items.push_back({need.type(), need.cfgid(), need.cfgcnt()});
    return result;
  });
}

bool isInBestColor(const Gear& gear) {
  return fromTables(gear.kind, [&](auto tables) {
    // Qualities count from 1, one for each row of colours: with five rows, quality 5 is the best.
    return gear.quality >= static_cast<uint32_t>(tables.colors().size());
  });
}

std::optional<Price> refitPrice(const Gear& gear) {
  if (isInBestColor(gear)) return {};
  return fromTables(gear.kind, [&](auto tables) -> std::optional<Price> {
    const auto* const row = tables.row(gear.cfgID);
    // The price is stored with the colour to be reached, not with the present one, so quality 2
    // reads the row of 3.
    const auto* const refit = row ? tables.refit(*row, gear.quality + 1) : nullptr;
    if (!refit) return {};
    Price price{.items = {}, .coins = tables.coins(*refit)};
    for (const auto& need : refit->elmtlist())
      price.items.push_back({need.elementtype(), need.elementid(), need.elementcnt()});
    return price;
  });
}

}  // namespace rules
