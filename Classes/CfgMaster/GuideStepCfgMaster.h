#pragma once
// The steps of the guides. The rows of one guide stand in the order of its steps.

#include "Classes/CfgDescCpp/GuideStepCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"
#include "Classes/CfgMaster/CfgGroups.h"

class GuideStepCfgMaster
    : public CCfgKeyMaster<&vo::GuideStepCfgSet::guidestepcfg, &vo::GuideStepCfg::guideid,
                           &vo::GuideStepCfg::stepid> {
public:
  const Row* getGuideStepCfg(uint32_t guide, uint32_t step) const {
    return find({guide, step}, __func__, "%s, can not find cfgid = %u_%u !");
  }

  // The steps of a guide in their order; none for a guide that is not there.
  const std::vector<const Row*>& getSteps(uint32_t guide) const { return m_steps.of(guide); }

private:
  int SetCfg() override {
    m_steps.build(rows(), &Row::guideid);
    return CCfgKeyMaster::SetCfg();
  }
  void Clear() override {
    CCfgKeyMaster::Clear();
    m_steps.clear();
  }
  const char* repeatedKeyLine() const override { return "%s, cfgid = %u_%u is dup cfg id !"; }

  CfgGroups<Row> m_steps;
};
