#pragma once
// The direction stick in the lower left corner. It has no stick yet: the hero stands.

#include "engine/nodes/Layer.h"

class HudLayer : public eng::Layer {
public:
  static eng::Ref<HudLayer> HudLayerWithCenter(eng::Point, float /*radius*/, bool /*followRole*/) {
    return eng::make<HudLayer>();
  }

  void Active() {}
  void Inactive() {}
};
