#pragma once
// The layer of the map: tells a listener where the player taps it. Drags, and touches in the corner
// of the direction stick, are no taps.

#include "engine/base/Handler.h"
#include "engine/nodes/Layer.h"

class GameLayer : public eng::Layer {
public:
  // The point is in the layer's own coordinates.
  using HitHandler = eng::Handler<GameLayer&, eng::Point>;
  void addHitEventListener(HitHandler listener) { m_onHit = std::move(listener); }

  void onEnter() override;
  void onLeave() override;
  bool touchBegan(const eng::Touch&) override { return true; }
  void touchEnded(const eng::Touch& touch) override;

private:
  HitHandler m_onHit;
};
