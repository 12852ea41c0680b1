/*
 * Gives the activity pages their texts from the configuration table and the test for an open time
 * window.
 */
#include "Classes/game/act/pages/ActLayout.h"

#include "Classes/CfgMaster/ActCfgMaster.h"
#include "Classes/basic/tool/TimeEx.h"

void ActLayout::showTexts(const Act& act, const char* timeLabel, const char* contentLabel) {
  const auto* const row = the<CActCfgMaster>().GetActCfgByType(act.type());
  if (!row) return;
  widget<eng::ui::Label>(timeLabel).setText(row->time());
  widget<eng::ui::Label>(contentLabel).setText(row->content());
}

bool ActLayout::isOpenNow(const vmsg::CSSpring7DayPkgStatus& window) {
  const int64_t now = TimeEx::getTimeVal();
  // Both ends count: a window from 100 to 200 is open at 200 and closed at 201.
  return window.starttime() <= now && now <= window.stoptime();
}
