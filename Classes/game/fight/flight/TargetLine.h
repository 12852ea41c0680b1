#pragma once
// The fighters that can be shot, lined up from left to right, so that each bullet of a crowded
// fight looks at its few neighbours only. It serves one round of hits, and keeps the fighters in
// memory meanwhile, whatever those hits do to them.

#include <algorithm>
#include <span>
#include <vector>

#include "Classes/game/fight/Battlefield.h"
#include "Classes/game/fight/flight/CBullet.h"

class TargetLine {
public:
  explicit TargetLine(Battlefield& field);
  ~TargetLine();

  // Calls the hit for those of its target party that the bullet touches, the first on its way
  // first, for as long as that answers that the bullet flies on.
  template <class Hit>
  void forEachTouched(const CBullet& bullet, Hit hit) const;

private:
  struct Target {
    eng::Rect box;
    float feetY;
    uint32_t party;
    size_t fighter;  // among the kept
  };

  // All whose left edge is so near that they may touch the box.
  std::span<const Target> neighboursOf(const eng::Rect& box) const;

  std::vector<eng::Ref<CQStageEntity>> m_kept;
  std::vector<Target> m_line;
  float m_widest = 0;
};

template <class Hit>
void TargetLine::forEachTouched(const CBullet& bullet, Hit hit) const {
  const uint32_t party = bullet.targetParty();
  const bool fliesLeft = bullet.facing() < 0;
  std::vector<size_t> known;  // some have several boxes
  bool goesOn = true;
  bullet.forEachBox([&](const eng::Rect& box) {
    const std::span<const Target> near = neighboursOf(box);
    for (size_t i = 0; i < near.size() && goesOn; ++i) {
      const Target& target = near[fliesLeft ? near.size() - 1 - i : i];
      // Half of the neighbours fail each of these, which no processor can guess: one branch for
      // both.
      const bool isBeside = target.box.right() >= box.x;
      const bool isInLane = bullet.reachesLane(target.feetY);
      if (isBeside + isInLane < 2) continue;
      if (target.party != party || !target.box.intersects(box)) continue;
      if (std::ranges::count(known, target.fighter) > 0) continue;
      known.push_back(target.fighter);
      goesOn = hit(*m_kept[target.fighter]);
    }
  });
}
