#pragma once
// When the daily events are open. PlayerTest and WorldTest begin with all of them open, whatever
// the time.

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/DailyActCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"

// In the loaded table, for the rest of the test.
inline void setHours(vmsg::ACT_ID activity, const char* hours) {
  const_cast<vo::DailyActCfg*>(the<CDailyActCfgMaster>().GetDailyActCfgByID(activity))
      ->set_timedesc(hours);
}

inline void openEventsAllDay() {
  for (const auto activity : {vmsg::ACT_GUARD, vmsg::ACT_FREE_MANUAL, vmsg::ACT_WORLD_BOSS})
    setHours(activity, "00:00-23:59");
}
