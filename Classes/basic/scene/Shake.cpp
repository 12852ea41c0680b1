#include "Classes/basic/scene/Shake.h"

#include <cmath>

#include "engine/actions/Action.h"

using namespace eng;

namespace {

class Shake : public TimedAction {
public:
  Shake(float seconds, float strength) : TimedAction(seconds), m_strength(strength) {}

  void update(float part) override {
    // Two rates that don't meet soon, in radians a second: it looks like chance.
    const float time = part * duration();
    shiftTo(part < 1 ? Point{std::sin(time * 83), std::cos(time * 61)} * m_strength : Point{});
  }
  void stop() override {
    shiftTo({});
    TimedAction::stop();
  }
  Ref<Action> copy() const override { return make<Shake>(duration(), m_strength); }

private:
  void shiftTo(Point shift) {
    if (Node* const shaken = target()) shaken->setPosition(shaken->position() - m_shift + shift);
    m_shift = shift;
  }

  float m_strength;
  Point m_shift;
};

}  // namespace

void CInstanceUtils::ShakeScene(BaseScene* scene, float seconds, float strength, ELayerID layer) {
  if (Layer* const shaken = scene ? scene->getLayer(layer) : nullptr)
    shaken->run(make<Shake>(seconds, strength));
}
