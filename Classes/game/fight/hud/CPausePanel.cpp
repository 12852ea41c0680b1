/*
 * Ties the director's pause to the panel: onOpen stops it and onLeave resumes it. Giving up closes
 * the panel before it posts the notification.
 */
#include "Classes/game/fight/hud/CPausePanel.h"

#include "Classes/game/login/GameInf.h"
#include "engine/app/Director.h"
#include "engine/app/Notifications.h"

using namespace eng;

void CPausePanel::initUI() {
  whenTapped("resume_btn", &CPausePanel::close);
  whenTapped("giveup_btn", &CPausePanel::giveUp);
  // The way back in has needed the clock.
  const auto pauseAgain = [this] {
    // The observer is registered in initUI, not on opening, so a reconnection while the panel is
    // closed must not stop the game.
    if (isOpen()) director().pause();
  };
  notifications().observe(GameInf::RECONNECTED_EVENT, {this, pauseAgain});
}

void CPausePanel::onOpen() { director().pause(); }

void CPausePanel::onLeave() {
  director().resume();
  BasePanel::onLeave();
}

void CPausePanel::giveUp() {
  close();
  notifications().post(GIVEUP_FIGHT_EVENT, this);
}
