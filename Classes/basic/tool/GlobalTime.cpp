#include "Classes/basic/tool/GlobalTime.h"

#include <utility>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/game/city/NotificationControl.h"
#include "engine/base/Log.h"

void GlobalTime::updateTime() {
  m_iNowTime = TimeEx::getTimeVal();
  if (m_iNowTime > m_uLastTime) {
    m_uLastTime = m_iNowTime;
    the<NotificationControl>().secTimer(m_iNowTime);
  }
  // The server's midnight brings the new day: this clock may be ahead of it, and who asks too early
  // hears of yesterday. A clock that was set back begins a day anew, which is no new one.
  const int64_t today = TimeEx::getTodayZeroTime(the<Global>().getSvrTimeRelative());
  const int64_t before = std::exchange(m_uTodayZeroTime, today);
  if (before == 0 || today <= before) return;
  eng::log("[trace]GlobalTime::updateTime, it's a new day!");
  the<Global>().onNewDayRefresh();
}
