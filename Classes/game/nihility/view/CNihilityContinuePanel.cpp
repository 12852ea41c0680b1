/*
 * Accepting starts the fight with the continue flag as it stands, while declining clears that flag
 * before the gen panel opens, since both ways end in startFight().
 */
#include "Classes/game/nihility/view/CNihilityContinuePanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/nihility/CNihilityControl.h"
#include "Classes/game/nihility/view/CNihilityGenPanel.h"

void CNihilityContinuePanel::initUI() {
  whenTapped("sure_btn", [] { the<CNihilityControl>().startFight(); });
  whenTapped({"close_btn", "cancel_btn"}, &CNihilityContinuePanel::decline);
}

void CNihilityContinuePanel::decline() {
  close();
  the<CNihilityControl>().setbIsContinue(false);
  the<CNihilityControl>().getGenPanel().open();
}
