#pragma once
// The parts that random player names are made of.

#include <string>

#include "Classes/CfgDescCpp/NameCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CNameCfgMaster : public CCfgKeyMaster<&vo::NameCfgSet::namecfg, &vo::NameCfg::id> {
public:
  const Row* GetNameCfgByID(uint32_t id) const { return find(id, __func__); }

  // Null and empty while the table has no row.
  const Row* GetRandCfg() const {
    return anyRow([](const Row&) { return true; });
  }
  std::string GetRandName() const {
    if (rows().empty()) return {};
    const bool female = CVLib::CRandom::Index(2) == 1;
    const Row& second = *GetRandCfg();
    return GetRandCfg()->firstname() +
           (female ? second.secondnamefemale() : second.secondnamemale());
  }
};
