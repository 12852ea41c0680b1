/*
 * Shows a floor's number on a banner that shrinks from triple size in a quarter of a second, stays
 * for two more and goes.
 */
#include "Classes/game/nihility/view/CNihilityLevelTip.h"

#include "engine/actions/Actions.h"
#include "engine/app/View.h"

using namespace eng;

namespace {
constexpr float kFirstScale = 3;
constexpr float kSecondsToLand = 0.25f;
constexpr float kSecondsToStay = 2;
}  // namespace

void CNihilityLevelTip::showLevelTip(uint32_t floor) {
  const Rect screen = view().visibleRect();
  setTouchEnabled(false);
  // Taking off the banner's own offset puts the banner, not the layout's origin, there.
  setPosition(Point{screen.middle().x, screen.y + screen.height * 2 / 3} - m_banner->position());
  m_floor.show(floor);
  m_banner->setScale(kFirstScale);
  m_banner->run(make<ScaleTo>(kSecondsToLand, 1.f));
  run(sequence({make<Delay>(kSecondsToLand + kSecondsToStay), make<RemoveSelf>()}));
}
