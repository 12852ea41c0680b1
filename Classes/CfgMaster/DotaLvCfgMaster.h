#pragma once
// What raising a refit slot from each level takes.

#include "Classes/CfgDescCpp/DotaLvCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class DotaLvCfgMaster : public CCfgKeyMaster<&vo::DotaLvCfgSet::dotalvcfg, &vo::DotaLvCfg::dotalv,
                                             &vo::DotaLvCfg::dotapart> {
public:
  const Row* getDotaLvCfg(uint32_t level, uint32_t part) const {
    return find({level, part}, __func__, "%s. Not found the cfg! DotaLv=%u DotaPart=%u");
  }
  // For a level that may well be the top, which has no row.
  const Row* peekLevel(uint32_t level, uint32_t part) const { return peek({level, part}); }

private:
  const char* repeatedKeyLine() const override {
    return "%s, The key is already exist! DotaLv=%u DotaPart=%u";
  }
};
