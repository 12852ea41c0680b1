#pragma once
// The elite stages, chapter by chapter.

#include "Classes/CfgDescCpp/EliteWarMapCfg.pb.h"
#include "Classes/CfgMaster/CCfgGroupedMaster.h"

class EliteWarMapCfgMaster
    : public CCfgGroupedMaster<&vo::EliteWarMapCfgSet::elitewarmapcfg, &vo::EliteWarMapCfg::warid,
                               &vo::EliteWarMapCfg::id> {
public:
  const Row* getEliteWarMapCfg(uint32_t stage) const {
    return find(stage, __func__, "%s. Not found the cfg! ID=%u");
  }

  // The stages of a chapter; none for a chapter that is not there.
  const std::vector<const Row*>& getEliteWarChapter(uint32_t chapter) const {
    return rowsOf(chapter);
  }

private:
  const char* repeatedKeyLine() const override { return "%s, The key is already exist! ID=%u"; }
};
