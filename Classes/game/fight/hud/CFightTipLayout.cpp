/*
 * Runs two endless animations on the sign: the word swells and shrinks while the arrow slides
 * right and back. initUI records the arrow's place in the layout, which startAct needs for a clean
 * start.
 */
#include "Classes/game/fight/hud/CFightTipLayout.h"

#include "engine/actions/Actions.h"

using namespace eng;

namespace {

constexpr float kScale = 2;
constexpr float kBeat = 0.5f;  // seconds

Ref<Action> toAndFro(const Ref<Action>& action) {
  return forever(sequence({action, action->reversed()}));
}

}  // namespace

void CFightTipLayout::initUI() {
  setTouchEnabled(false);
  m_arrowPlace = m_arrow->position();
}

void CFightTipLayout::startAct() {
  // Both actions are relative, so a second start in mid-swing would drift if the old ones were not
  // stopped and scale and place not set afresh.
  stopAct();
  m_word->setScale(kScale);
  m_word->run(toAndFro(make<ScaleBy>(kBeat, 1.25f)));
  m_arrow->setScale(kScale);
  m_arrow->setPosition(m_arrowPlace);
  m_arrow->run(toAndFro(make<MoveBy>(kBeat, Point{15, 0})));
}

void CFightTipLayout::stopAct() {
  m_word->stopAllActions();
  m_arrow->stopAllActions();
}
