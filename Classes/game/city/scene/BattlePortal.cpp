#include "Classes/game/city/scene/BattlePortal.h"

#include <utility>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/warmap/WarMapControl.h"
#include "Classes/game/warmap/WarMapPanel.h"

using namespace eng;

namespace {

// As it is drawn. Whoever stands behind it would hang in it: there he is on it, too.
const Rect kGate{-82, 0, 164, 202};

}  // namespace

BattlePortal::BattlePortal() : Armature(kFigure) { play("fly", Loop::Forever); }

bool BattlePortal::isTappedAt(Point place) const { return kGate.contains(place - position()); }

bool BattlePortal::checkTransitGate(Point hero) {
  const bool isOn = kGate.contains(hero - position());
  const bool wasOn = std::exchange(m_isTriggered, isOn);
  // A newcomer arrives with his fingers still on the pad, and his guide comes first.
  const GuideControl& guide = the<GuideControl>();
  if (!isOn || wasOn || guide.isHoldingHero() || guide.isNewcomer()) return false;
  the<WarMapControl>().getWarMapPanel().open();
  return true;
}
