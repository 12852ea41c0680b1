#include "Classes/game/city/scene/BattlePortal.h"

#include <cmath>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/warmap/WarMapControl.h"
#include "Classes/game/warmap/WarMapPanel.h"

using namespace eng;

namespace {

constexpr float kHalfWidth = 50;
constexpr float kDepth = 30;         // behind its position
const Rect kGate{-82, 0, 164, 202};  // as it is drawn

}  // namespace

BattlePortal::BattlePortal() : Armature(kFigure) { play("fly", Loop::Forever); }

bool BattlePortal::isTappedAt(Point place) const { return kGate.contains(place - position()); }

bool BattlePortal::checkTransitGate(Point hero) {
  const Point offset = hero - position();
  const bool isOn = std::abs(offset.x) < kHalfWidth && offset.y >= 0 && offset.y <= kDepth;
  const bool wasOn = std::exchange(m_isTriggered, isOn);
  // A newcomer arrives with his fingers still on the pad, and his guide comes first.
  const GuideControl& guide = the<GuideControl>();
  if (!isOn || wasOn || guide.isHoldingHero() || guide.isNewcomer()) return false;
  the<WarMapControl>().getWarMapPanel().open();
  return true;
}
