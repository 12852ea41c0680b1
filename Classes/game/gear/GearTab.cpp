/*
 * Picks by the gear's kind how a refusal is told: weapons get the dialog, every other kind the pop
 * tip.
 */
#include "Classes/game/gear/GearTab.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/tips/CPopTipLayer.h"

void GearTab::refuse(const rules::Gear& gear, const std::string& text) {
  if (gear.kind == vmsg::THING_WEAPON) return the<CommonDialog>().show(text);
  the<CPopTipLayer>().ShowErrorStr(text);
}
