/*
 * Keeps the chosen materials within the slots, without duplicates and sorted for the cells. add()
 * is the one way in, and keepAmong() goes through it too, so these rules hold after each change.
 */
#include "Classes/game/gear/MaterialChoice.h"

#include <algorithm>
#include <map>
#include <utility>

bool MaterialChoice::hasRoomFor(const Material& material) const {
  // With six slots, two weapons of two slots each and two items fill them; a third weapon would
  // make 8 and is refused.
  int slots = rules::slotsOf(material.thingType);
  for (const Material& each : m_chosen) slots += rules::slotsOf(each.thingType);
  return slots <= rules::kMaterialSlots;
}

bool MaterialChoice::contains(const Material& material) const {
  return std::ranges::find(m_chosen, material) != m_chosen.end();
}

bool MaterialChoice::add(const Material& material) {
  if (contains(material) || !hasRoomFor(material)) return false;
  m_chosen.push_back(material);
  std::ranges::stable_sort(m_chosen, {}, [](const Material& each) {
    return std::pair(-rules::slotsOf(each.thingType), each.id);
  });
  return true;
}

void MaterialChoice::keepAmong(const std::vector<Material>& candidates) {
  std::vector<Material> moved;
  // The list is emptied first, or add() would refuse each thing as already chosen. The candidate
  // is stored, not the old copy, so its exp and level are current.
  for (const Material& material : std::exchange(m_chosen, {})) {
    const auto found = std::ranges::find(candidates, material);
    if (found == candidates.end() || !add(*found)) moved.push_back(material);
  }
  // Of a stack that has shrunk, another unit will do.
  for (const Material& material : moved) {
    // Say units 0, 1 and 4 were chosen and the stack is down to 3: 0 and 1 were kept above, and 2
    // now stands in for 4.
    for (const Material& candidate : candidates) {
      if (candidate.isSameThing(material) && add(candidate)) break;
    }
  }
}

bool MaterialChoice::hasGear() const { return !std::ranges::all_of(m_chosen, &Material::isItem); }

uint64_t MaterialChoice::exp() const {
  uint64_t sum = 0;
  for (const Material& material : m_chosen) sum += material.exp;
  return sum;
}

std::vector<Consume> MaterialChoice::consumes() const {
  std::map<std::pair<uint64_t, uint32_t>, uint64_t> counts;
  for (const Material& material : m_chosen) ++counts[{material.id, material.thingType}];
  std::vector<Consume> consumes;
  for (const auto& [thing, count] : counts) consumes.push_back({thing.second, thing.first, count});
  return consumes;
}
