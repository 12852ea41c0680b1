#include "Classes/basic/scene/Shake.h"

#include <cmath>

#include "engine/actions/Action.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

class Shake : public TimedAction {
public:
  Shake(float seconds, float strength) : TimedAction(seconds), m_strength(strength) {}

  void update(float part) override {
    // Two rates that don't meet soon, in radians a second: it looks like chance.
    const float time = part * duration();
    swing({std::sin(time * 83), std::cos(time * 61)}, 1 - part);
  }
  void stop() override {
    swing({}, 0);
    TimedAction::stop();
  }
  Ref<Action> copy() const override { return make<Shake>(duration(), m_strength); }

protected:
  // With the part of the time that is left.
  virtual void swing(Point direction, float left) {
    shiftTo(left > 0 ? direction * m_strength : Point{});
  }
  void shiftTo(Point shift) {
    if (Node* const shaken = target()) shaken->setPosition(shaken->position() - m_shift + shift);
    m_shift = shift;
  }

  float m_strength;

private:
  Point m_shift;
};

// A map ends at the screen's edges. It swells from its lower left corner by twice the strength and
// swings within that, so nothing behind it shows; the swelling dies away with the shake.
class MapShake : public Shake {
public:
  using Shake::Shake;
  Ref<Action> copy() const override { return make<MapShake>(duration(), m_strength); }

private:
  void swing(Point direction, float left) override {
    const float reach = m_strength * left;
    const float swelling = 1 + 2 * reach / view().visibleSize().height;
    if (Node* const map = target()) map->setScale(map->scale() / m_swelling * swelling);
    m_swelling = swelling;
    shiftTo((direction - Point{1, 1}) * reach);
  }

  float m_swelling = 1;
};

}  // namespace

void CInstanceUtils::ShakeScene(BaseScene* scene, float seconds, float strength, ELayerID layer) {
  Layer* const shaken = scene ? scene->getLayer(layer) : nullptr;
  if (!shaken) return;
  if (layer == LAYER_ID_GAME)
    shaken->run(make<MapShake>(seconds, strength));
  else
    shaken->run(make<Shake>(seconds, strength));
}
