/*
 * Plays its figure in an endless loop and opens the war map in the frame in which the hero comes
 * onto the gate.
 */
#include "Classes/game/city/scene/BattlePortal.h"

#include <cmath>
#include <utility>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/warmap/WarMapControl.h"
#include "Classes/game/warmap/WarMapPanel.h"

using namespace eng;

namespace {

constexpr float kHalfWidth = 50;
constexpr float kDepth = 30;  // behind its position

}  // namespace

BattlePortal::BattlePortal() : Armature(kFigure) { play("fly", Loop::Forever); }

void BattlePortal::checkTransitGate(Point hero) {
  const Point offset = hero - position();
  const bool isOn = std::abs(offset.x) < kHalfWidth && offset.y >= 0 && offset.y <= kDepth;
  // Noted even while the guide holds the hero. If he is let go on the gate, the map stays shut
  // until he steps off and on again, or rearm is called.
  const bool wasOn = std::exchange(m_isTriggered, isOn);
  if (isOn && !wasOn && !the<GuideControl>().isHoldingHero())
    the<WarMapControl>().getWarMapPanel().open();
}
