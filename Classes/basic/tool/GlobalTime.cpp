#include "Classes/basic/tool/GlobalTime.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/game/city/NotificationControl.h"
#include "engine/base/Log.h"

namespace {

constexpr int64_t kDay = 86400;

}  // namespace

void GlobalTime::updateTime() {
  m_iNowTime = TimeEx::getTimeVal();
  if (m_iNowTime > m_uLastTime) {
    m_uLastTime = m_iNowTime;
    the<NotificationControl>().secTimer(m_iNowTime);
  }
  // A clock that was set back begins today anew: no new day has come.
  if (m_uTodayZeroTime == 0 || m_iNowTime < m_uTodayZeroTime)
    m_uTodayZeroTime = TimeEx::getTodayZeroTime();
  if (m_iNowTime - m_uTodayZeroTime < kDay) return;
  m_uTodayZeroTime += kDay;
  eng::log("[trace]GlobalTime::updateTime, it's a new day!");
  the<Global>().onNewDayRefresh();
}
