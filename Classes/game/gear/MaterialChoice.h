#pragma once
// What the player has chosen to feed to a weapon or a piece of equipment: as much as fits into the
// six slots. The chooser and the level-up tab both work on it.

#include <vector>

#include "Classes/rules/Growth.h"

// One thing that can be fed: one unit of an item, a weapon, or a piece of equipment.
struct Material {
  uint32_t thingType;
  uint64_t id;  // an item's row, else the GUID
  uint32_t cfgID;
  uint64_t exp;
  uint32_t unit = 0;  // tells the units of one item apart
  uint32_t level = 0;
  uint32_t stars = 0;

  static Material of(const rules::Gear& gear) {
    return {gear.kind, gear.guid,  gear.cfgID,          rules::expOfGear(gear),
            0,         gear.level, rules::starsOf(gear)};
  }
  bool isItem() const { return thingType == vmsg::THING_ITEM; }
  bool isSameThing(const Material& other) const {
    return thingType == other.thingType && id == other.id;
  }
  bool operator==(const Material& other) const { return isSameThing(other) && unit == other.unit; }
};

// The units of one thing, as requests name them.
struct Consume {
  uint32_t thingType;
  uint64_t id;
  uint64_t count;
};

class MaterialChoice {
public:
  bool hasRoomFor(const Material& material) const;
  bool contains(const Material& material) const;
  // False when it does not fit, or is chosen already.
  bool add(const Material& material);
  void remove(const Material& material) { std::erase(m_chosen, material); }
  void clear() { m_chosen.clear(); }
  // After the bag has changed: finds each choice again among these, and drops what has gone.
  void keepAmong(const std::vector<Material>& candidates);

  // In the order of their cells: weapons first, since each covers two, then by id.
  const std::vector<Material>& chosen() const { return m_chosen; }
  bool isEmpty() const { return m_chosen.empty(); }
  bool hasGear() const;
  uint64_t exp() const;
  // Sorted by id.
  std::vector<Consume> consumes() const;

private:
  std::vector<Material> m_chosen;
};

// Fills the list of a level-up request.
template <class Records>
void addConsumes(const std::vector<Consume>& consumes, Records& records) {
  for (const Consume& consume : consumes) {
    auto& record = *records.Add();
    record.set_type(consume.thingType);
    record.set_id(consume.id);
    record.set_cnt(consume.count);
  }
}
