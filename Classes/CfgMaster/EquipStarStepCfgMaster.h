#pragma once
// How far equipment grows at each star and step, and what the next one takes.

#include "Classes/CfgDescCpp/EquipStarStepCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CEquipStarStepCfgMaster
    : public CCfgKeyMaster<&vo::EquipStarStepCfgSet::equipstarstepcfg, &vo::EquipStarStepCfg::star,
                           &vo::EquipStarStepCfg::step> {
public:
  const Row* GetCfg(uint32_t star, uint32_t step) const {
    return find({star, step}, __func__, "%s, can not find star %u step %u item");
  }

private:
  const char* repeatedKeyLine() const override { return "%s, star %u step %u is dup cfg id !"; }
};
