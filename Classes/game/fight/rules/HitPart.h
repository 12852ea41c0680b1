#pragma once
// The part of a figure with which it hits or is hit: the boxes of one bone, where they lie on the
// map. Valid until the figure moves.

#include <algorithm>

#include "Classes/game/fight/rules/HitGeometry.h"

struct HitPart {
  // Touching counts. False without a bone.
  bool touches(const eng::Rect& box) const {
    return bone && std::ranges::any_of(bone->contours(), [&](const eng::Contour& contour) {
             return boxOnMap(contour, place).intersects(box);
           });
  }

  template <class Visit>
  void forEachBox(Visit visit) const {
    if (!bone) return;
    for (const eng::Contour& contour : bone->contours()) visit(boxOnMap(contour, place));
  }

  const eng::Bone* bone = nullptr;
  BoxPlace place;
};
