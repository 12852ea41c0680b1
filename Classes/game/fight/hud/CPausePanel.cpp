#include "Classes/game/fight/hud/CPausePanel.h"

#include "engine/app/Director.h"
#include "engine/app/Notifications.h"

using namespace eng;

void CPausePanel::initUI() {
  whenTapped("resume_btn", &CPausePanel::close);
  whenTapped("giveup_btn", &CPausePanel::giveUp);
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
