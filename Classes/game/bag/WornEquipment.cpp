/*
 * Finds what the player wears on a part of the body by way of the equipment table, and ranks a new
 * piece against it by the table's attributes alone.
 */
#include "Classes/game/bag/WornEquipment.h"

#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/basic/widget/ItemUtils.h"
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

int64_t worthOf(const vmsg::CSEquipInfo& piece) {
  return ItemUtils::getEquipCardVal(piece.equipid(), piece.level(), piece.quality());
}

bool isWorthWearing(const vmsg::CSEquipInfo& piece) {
  const vo::EquipmentCfg* const row = rowOf(piece);
  if (!row) return false;
  const vmsg::CSEquipInfo* const worn = wornAt(row->part());
  if (!worn) return true;
  // wornAt has already found this piece's row, so the pointer needs no null check here.
  const auto& wornAttr = rowOf(*worn)->attr();
  // The test is strict: 10 against a worn 10 isn't worth wearing, 11 is.
  return wornAttr.attrid() == row->attr().attrid() && wornAttr.attrval() < row->attr().attrval();
}
