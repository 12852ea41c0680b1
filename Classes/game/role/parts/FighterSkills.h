#pragma once
// A fighter's skills in their order, and the one that it is casting.

#include <optional>
#include <span>
#include <vector>

#include "Classes/game/role/CQSkillCell.h"

class FighterSkills {
public:
  // An id of 0, or one without a row, leaves its place empty.
  void InitSkills(std::span<const uint32_t> skillIDs);
  // Another skill for that place, ready at once.
  void replace(size_t index, uint32_t skillID);
  // Lets every skill wait for its cool-down before the first cast.
  void startCooling();

  // Null for an empty place.
  CQSkillCell* GetSkillByIdx(size_t index);
  std::span<const CQSkillCell> cells() const { return m_cells; }
  std::optional<size_t> indexOf(uint32_t skillID) const;
  // The first that has cooled down.
  std::optional<size_t> GetAReadySkill(double now) const;
  // How near a target must be for all of them: to the side, and up or down.
  float getAttakRange() const;
  float getDamageRange() const;

  // Of a place that is not empty. False while it cools down.
  bool beginCast(size_t index, double now);
  // False when nothing was being cast.
  bool endCast();
  bool isCasting() const { return m_casting.has_value(); }
  CQSkillCell* current() { return m_casting ? &m_cells[*m_casting] : nullptr; }

private:
  std::vector<CQSkillCell> m_cells;
  std::optional<size_t> m_casting;
};
