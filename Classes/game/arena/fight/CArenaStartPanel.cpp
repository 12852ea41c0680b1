/*
 * Makes the tip blink while the panel is open, and turns a tap into START_PVP.
 */
#include "Classes/game/arena/fight/CArenaStartPanel.h"

#include "engine/actions/Actions.h"

using namespace eng;

namespace {

constexpr float kFadeSeconds = 0.6f;

}  // namespace

void CArenaStartPanel::initUI() {
  whenTapped(*this, &CArenaStartPanel::start);
  // The root layout gets the handler as well as the panel, so a tap on either starts the fight.
  whenTapped(*getRootLayout(), &CArenaStartPanel::start);
}

void CArenaStartPanel::onOpen() {
  m_tip->stopAllActions();
  m_tip->run(forever(sequence({make<FadeIn>(kFadeSeconds), make<FadeOut>(kFadeSeconds)})));
}

void CArenaStartPanel::start() {
  DispatchEvent(START_PVP, this);
  close();
}
