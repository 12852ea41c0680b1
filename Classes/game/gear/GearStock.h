#pragma once
// The player's weapons, or his equipment, for the screens that both kinds share. A subclass says
// what he owns and what of it may be used up; this class works out the rest.

#include <optional>
#include <vector>

#include "Classes/game/gear/MaterialChoice.h"

class GearStock {
public:
  explicit GearStock(uint32_t kind) : m_kind(kind) {}
  virtual ~GearStock() = default;

  // Also what is in use.
  virtual std::vector<rules::Gear> owned() const = 0;
  std::optional<rules::Gear> find(uint64_t guid) const;

  // --- Levelling up

  // All that could be fed to it: items unit by unit, then others of its kind. Of the items, weapons
  // are offered the one with the highest id first, and equipment the one that stands first in its
  // table, which is the cheapest.
  std::vector<Material> findMat(const rules::Gear& eater) const;
  MaterialChoice& getUpMaterials() { return m_materials; }

  // --- Advancing
  // The others of its row that an advance may use up, the lowest level first.
  std::vector<rules::Gear> spareCopies(const rules::Gear& gear) const;
  bool hasAdvanceMaterials(const rules::Gear& gear, const rules::StarStep& step) const;
  // Level, materials and coins are all there.
  bool canAdvance(const rules::Gear& gear) const;

  // --- Refitting
  // Materials and coins are all there.
  static bool canRefit(const rules::Gear& gear);
  static bool hasItems(const rules::Price& price);

  // --- The badges of the kind's entry in the city
  void notifyLvUp(uint32_t entry) const;
  void notifyAdvance(uint32_t entry) const;

protected:
  // The others that it may use up, in the order in which they are offered.
  virtual std::vector<rules::Gear> edibleFor(const rules::Gear& eater) const = 0;

private:
  uint32_t m_kind;
  MaterialChoice m_materials;
};
