/*
 * Finds a daily task by its id, with kNoSuchRow as the log line for a miss.
 */
#pragma once
// The daily tasks.

#include "Classes/CfgDescCpp/DailyTaskCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class DailyTaskCfgMaster
    : public CCfgKeyMaster<&vo::DailyTaskCfgSet::dailytaskcfg, &vo::DailyTaskCfg::id> {
public:
  const Row* getDailyTaskCfgByID(uint32_t id) const { return find(id, __func__, kNoSuchRow); }
};
