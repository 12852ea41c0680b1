#include "Classes/game/bag/WornEquipment.h"

#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/game/login/UserObj.h"

const vo::EquipmentCfg* rowOf(const vmsg::CSEquipInfo& piece) {
  return the<CEquipmentCfgMaster>().GetEquipCfgByID(piece.equipid());
}

const vmsg::CSEquipInfo* wornAt(uint32_t part) {
  for (const vmsg::CSEquipInfo& piece : the<UserObj>().info.equips) {
    const vo::EquipmentCfg* const row = rowOf(piece);
    if (row && row->part() == part) return &piece;
  }
  return nullptr;
}

bool isBetter(const vo::EquipmentCfg& piece, const vo::EquipmentCfg& other) {
  return piece.attr().attrid() == other.attr().attrid() &&
         piece.attr().attrval() > other.attr().attrval();
}
