#pragma once
// The maps that the floors of the endless tower are drawn from.

#include <string>

#include "Classes/CfgDescCpp/NihilityMapLibCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CNihilityMapLibCfgMaster : public CCfgKeyMaster<&vo::NihilityMapLibCfgSet::nihilitymaplibcfg,
                                                      &vo::NihilityMapLibCfg::id> {
public:
  const Row* GetNihilityMapLibCfgByID(uint32_t id) const { return find(id, __func__); }

  // Some map for a floor: of a type, and with a certain ground layer in the second form. Null when
  // none fits.
  const Row* GetNihilityMapRandByType(uint32_t type, uint32_t floor) const;
  const Row* GetNihilityMapRandByTypeAndRes(uint32_t type, uint32_t floor,
                                            const std::string& ground) const;

private:
  bool hasType(uint32_t type, const CfgCaller& caller) const;
};
