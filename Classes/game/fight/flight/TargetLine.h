#pragma once
// The fighters that can be shot, lined up from left to right, so that each bullet of a crowded
// fight looks at its few neighbours only. It serves one round of hits, and keeps the fighters in
// memory meanwhile, whatever those hits do to them.

#include <vector>

#include "Classes/game/fight/Battlefield.h"

class CBullet;

class TargetLine {
public:
  explicit TargetLine(Battlefield& field);
  ~TargetLine();

  // Those of its target party that the bullet touches, the first on its way first.
  std::vector<CQStageEntity*> touchedBy(const CBullet& bullet) const;

private:
  struct Target {
    eng::Rect box;
    float feetY;
    uint32_t party;
    size_t fighter;  // among the kept
  };

  std::vector<eng::Ref<CQStageEntity>> m_kept;
  std::vector<Target> m_line;
  float m_widest = 0;
};
