/*
 * Hands the shared package-opening panel the result panel that follows it in the endless mode.
 */
#include "Classes/game/endless/view/CFightEndlessShowPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/endless/CFightEndlessControl.h"
#include "Classes/game/endless/view/CFightEndlessResultPanel.h"

BasePanel& CFightEndlessShowPanel::resultPanel() const {
  return the<CFightEndlessControl>().getResultPanel();
}
