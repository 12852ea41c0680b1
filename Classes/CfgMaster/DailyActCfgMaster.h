#pragma once
// The activities that open at certain hours of the day.

#include "Classes/CfgDescCpp/DailyActCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CDailyActCfgMaster
    : public CCfgKeyMaster<&vo::DailyActCfgSet::dailyactcfg, &vo::DailyActCfg::actid> {
public:
  const Row* GetDailyActCfgByID(uint32_t id) const {
    return find(id, __func__, "%s, can not find cfgid = %u act id");
  }
};
