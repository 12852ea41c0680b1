#pragma once
// The steps of the guides. The rows of one guide stand in the order of its steps.

#include "Classes/CfgDescCpp/GuideStepCfg.pb.h"
#include "Classes/CfgMaster/CCfgGroupedMaster.h"

class GuideStepCfgMaster
    : public CCfgGroupedMaster<&vo::GuideStepCfgSet::guidestepcfg, &vo::GuideStepCfg::guideid,
                               &vo::GuideStepCfg::guideid, &vo::GuideStepCfg::stepid> {
public:
  const Row* getGuideStepCfg(uint32_t guide, uint32_t step) const {
    return find({guide, step}, __func__, "%s, can not find cfgid = %u_%u !");
  }

  // The steps of a guide in their order; none for a guide that is not there.
  const std::vector<const Row*>& getSteps(uint32_t guide) const { return rowsOf(guide); }

private:
  const char* repeatedKeyLine() const override { return "%s, cfgid = %u_%u is dup cfg id !"; }
};
