/*
 * Hands the base class the result panel that CNihilityControl holds, so both use one instance.
 */
#include "Classes/game/nihility/view/CNihilityShowPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/nihility/CNihilityControl.h"
#include "Classes/game/nihility/view/CNihilityResultPanel.h"

BasePanel& CNihilityShowPanel::resultPanel() const {
  return the<CNihilityControl>().getResultPanel();
}
