#pragma once
// When the daily activities are open, and how each stands for a role.

#include <optional>

#include "Classes/CfgMaster/DailyActCfgMaster.h"
#include "server/Turn.h"

namespace server {

// In seconds since local midnight; the last one is the start of the last open minute.
struct Hours {
  int32_t first = 0;
  int32_t last = 0;
};

// Nothing when the row's TimeDesc is not like "20:00-20:30".
std::optional<Hours> hoursOf(const vo::DailyActCfg& row);

// A war or a defence is under way, or no longer. Others may join it, even after hours.
void setRunning(Turn& turn, vmsg::ACT_ID activity, bool isRunning);

// The role may be a stored one, whose Daily is of another day.
vmsg::ACT_STAT stateOf(Turn& turn, const Role& role, uint32_t activity);
bool mayJoin(Turn& turn, const Role& role, vmsg::ACT_ID activity);

}  // namespace server
