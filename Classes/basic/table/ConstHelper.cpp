/*
 * Reads one constant; a stored 0 and a missing row look alike.
 */
#include "Classes/basic/table/ConstHelper.h"

#include "Classes/CfgMaster/ConstantCfgMaster.h"

uint32_t ConstHelper(uint32_t id) {
  const auto* const row = the<CConstantCfgMaster>().GetConstantCfgByID(id);
  return row ? row->value() : 0;
}
