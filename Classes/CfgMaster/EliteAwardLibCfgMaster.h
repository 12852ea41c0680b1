#pragma once
// The awards shown for the stages of an elite chapter.

#include "Classes/CfgDescCpp/EliteAwardLibCfg.pb.h"
#include "Classes/CfgMaster/CCfgGroupedMaster.h"

class EliteAwardLibCfgMaster
    : public CCfgGroupedMaster<&vo::EliteAwardLibCfgSet::eliteawardlibcfg,
                               &vo::EliteAwardLibCfg::warid, &vo::EliteAwardLibCfg::id> {
public:
  const Row* getEliteAwardLibCfg(uint32_t id) const {
    return find(id, __func__, "%s. Not found the cfg! ID=%u");
  }

  // The awards of a chapter; none for a chapter that is not there.
  const std::vector<const Row*>& getChapterAwards(uint32_t chapter) const {
    return rowsOf(chapter);
  }

private:
  const char* repeatedKeyLine() const override { return "%s, The key is already exist! ID=%u"; }
};
