/*
 * Finds a lottery type's first prize, turning away numbers outside the protocol's enum before the
 * rows are searched.
 */
#include "Classes/CfgMaster/WeaponLotteryCfgMaster.h"

#include "Classes/ProtoDescCpp/CSPlayerMsg.pb.h"

const vo::WeaponLotteryCfg* CWeaponLotteryCfgMaster::GetWeaponLotteryCfg(int type) const {
  if (!vmsg::CS_LOTTERY_TYPE_IsValid(type)) {
    cfgWarning("%s,invalid lot type %d", __func__, type);
    return nullptr;
  }
  return firstRow([&](const Row& row) { return row.type() == static_cast<uint32_t>(type); });
}
