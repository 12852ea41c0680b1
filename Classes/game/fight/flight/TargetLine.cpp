/*
 * Sorts the hurt boxes of living fighters on walkable ground by their left edge, so that a binary
 * search finds the run of boxes that may meet a bullet.
 */
#include "Classes/game/fight/flight/TargetLine.h"

#include "Classes/game/fight/rules/Combatants.h"
#include "Classes/game/role/CQStageEntity.h"

TargetLine::TargetLine(Battlefield& field) {
  m_kept.reserve(field.fighters().size());
  m_line.reserve(field.fighters().size());
  for (CQStageEntity& fighter : field.fighters()) {
    const eng::Point feet = fighter.position();
    if (fighter.checkIsDied() || !field.checkPosInWalkable(feet)) continue;
    m_kept.emplace_back(&fighter);
    hurtPartOf(fighter).forEachBox([&](const eng::Rect& box) {
      m_line.push_back({box, feet.y, fighter.getRoleParty(), m_kept.size() - 1});
      m_widest = std::max(m_widest, box.width);
    });
  }
  std::ranges::stable_sort(m_line, {}, [](const Target& target) { return target.box.x; });
}

TargetLine::~TargetLine() = default;

std::span<const TargetLine::Target> TargetLine::neighboursOf(const eng::Rect& box) const {
  const auto left = [](const Target& target) { return target.box.x; };
  // With m_widest 80 and a box from 200 to 240, left edges from 120 to 240 count: whatever starts
  // before 120 ends before 200.
  const auto first = std::ranges::lower_bound(m_line, box.x - m_widest, {}, left);
  return {first, std::ranges::upper_bound(first, m_line.end(), box.right(), {}, left)};
}
