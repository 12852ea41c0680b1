#pragma once
// What the city's characters say in passing.

#include "Classes/CfgDescCpp/BubbleLibCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CBubbleLibCfgMaster
    : public CCfgKeyMaster<&vo::BubbleLibCfgSet::bubblelibcfg, &vo::BubbleLibCfg::id> {
public:
  const Row* GetBubbleLibCfgByID(uint32_t id) const { return find(id, __func__); }
};
