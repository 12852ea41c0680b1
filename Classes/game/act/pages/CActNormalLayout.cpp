/*
 * The button opens CDKPanel, which sends the code; this page sends nothing itself.
 */
#include "Classes/game/act/pages/CActNormalLayout.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/act/CActControl.h"
#include "Classes/game/act/CDKPanel.h"

void CActNormalLayout::initUI() {
  whenTapped("get_btn", [] { the<CActControl>().getCDKPanel().open(); });
}
