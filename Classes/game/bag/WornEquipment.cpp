#include "Classes/game/bag/WornEquipment.h"

#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Gear.h"

namespace {

uint32_t valueOf(const vmsg::CSEquipInfo& piece) {
  return rules::equipValue(piece.equipid(), piece.level(), piece.quality());
}

}  // namespace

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

bool isBetter(const vmsg::CSEquipInfo& piece, const vmsg::CSEquipInfo& other) {
  const vo::EquipmentCfg* const row = rowOf(piece);
  const vo::EquipmentCfg* const otherRow = rowOf(other);
  return row && otherRow && row->attr().attrid() == otherRow->attr().attrid() &&
         valueOf(piece) > valueOf(other);
}
