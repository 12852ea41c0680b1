/*
 * Makes one piece of gear stronger at the cost of things the role holds: other gear leaves through
 * the caller's useUp, items and coins through take(). The rules namespace names the amounts, and a
 * changed copy of the gear is returned. Checks and taking alternate, so a refusal can come when
 * part of the price has already left the role.
 */
#include "server/features/gear/Growing.h"

#include <limits>

#include "Classes/rules/Growth.h"
#include "server/Refusal.h"
#include "server/roles/Awards.h"

namespace server {
namespace {

// The experience that the portion gives.
uint64_t eat(Role& role, const rules::Gear& eater, const Portion& portion, const UseUp& useUp) {
  // Gear of the eater's kind is named by its GUID: one piece to a portion, and never the eater
  // itself.
  if (portion.thingType == eater.kind) {
    require(portion.count == 1 && portion.id != eater.guid);
    return rules::expOfGear(useUp(portion.id));
  }
  require(portion.thingType == vmsg::THING_ITEM &&
          portion.id <= std::numeric_limits<uint32_t>::max());
  // The check above keeps this cast from turning a larger id into that of another item.
  const auto id = static_cast<uint32_t>(portion.id);
  const std::optional<uint32_t> exp = rules::expOfItem(eater.kind, id);
  require(exp.has_value());
  take(role, item(id, portion.count));
  return *exp * portion.count;
}

void pay(Role& role, const rules::Price& price) {
  for (const rules::Need& need : price.items)
    take(role, Thing{need.thingType, need.cfgID, need.count});
  take(role, coins(price.coins));
}

}  // namespace

rules::Gear feed(Role& role, const rules::Gear& gear, const std::vector<Portion>& meal,
                 const UseUp& useUp) {
  require(!meal.empty() && !rules::isAtCap(gear));
  uint64_t units = 0, slots = 0, exp = 0;
  for (const Portion& portion : meal) {
    require(portion.count > 0 && portion.count <= rules::kMaterialSlots);
    units += portion.count;
    slots += portion.count * static_cast<uint64_t>(rules::slotsOf(portion.thingType));
    require(slots <= rules::kMaterialSlots);
    exp += eat(role, gear, portion, useUp);
  }
  // The coins go by the units eaten, not by the slots they fill.
  take(role, coins(rules::feedingCoins(gear.kind, units)));
  return rules::fed(gear, exp);
}

rules::Gear advance(Role& role, rules::Gear gear,
                    const google::protobuf::RepeatedField<uint64_t>& copies, const UseUp& useUp) {
  const std::optional<rules::StarStep> step = rules::starStepOf(gear);
  // A nextCfgID of 0 means that no star is left to reach.
  require(step && step->nextCfgID != 0 && gear.level >= step->levelCap);
  require(static_cast<uint32_t>(copies.size()) == step->copies);
  for (const uint64_t guid : copies) {
    require(guid != gear.guid);
    const rules::Gear copy = useUp(guid);
    require(copy.cfgID == gear.cfgID);
  }
  pay(role, step->price);
  gear.cfgID = step->nextCfgID;
  return gear;
}

rules::Gear refit(Role& role, rules::Gear gear) {
  const std::optional<rules::Price> price = rules::refitPrice(gear);
  require(price.has_value());
  pay(role, *price);
  ++gear.quality;
  return gear;
}

}  // namespace server
