#include "Classes/game/fight/flight/TargetLine.h"

#include <algorithm>

#include "Classes/game/fight/flight/CBullet.h"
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

std::vector<CQStageEntity*> TargetLine::touchedBy(const CBullet& bullet) const {
  std::vector<CQStageEntity*> touched;
  std::vector<bool> isKnown(m_kept.size());
  const uint32_t party = bullet.targetParty();
  bullet.forEachBox([&](const eng::Rect& box) {
    auto target = std::ranges::lower_bound(m_line, box.x - m_widest, {},
                                           [](const Target& one) { return one.box.x; });
    for (; target != m_line.end() && target->box.x <= box.right(); ++target) {
      // Half of the neighbours fail each of these, which no processor can guess: one branch for
      // both.
      const bool isBeside = target->box.right() >= box.x;
      const bool isInLane = bullet.reachesLane(target->feetY);
      if (isBeside + isInLane < 2) continue;
      if (target->party != party || !target->box.intersects(box)) continue;
      if (isKnown[target->fighter]) continue;
      isKnown[target->fighter] = true;
      touched.push_back(m_kept[target->fighter]);
    }
  });
  if (bullet.facing() < 0) std::ranges::reverse(touched);
  return touched;
}
