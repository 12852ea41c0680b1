/*
 * Finds a trap's row by its id, with no message text of its own.
 */
#pragma once
// The traps on the maps.

#include "Classes/CfgDescCpp/TrapCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CTrapCfgMaster : public CCfgKeyMaster<&vo::TrapCfgSet::trapcfg, &vo::TrapCfg::id> {
public:
  const Row* GetTrapCfgByID(uint32_t id) const { return find(id, __func__); }
};
