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
  return ItemUtils::getEquipShowAttrVal(piece.equipid(), piece.level(), piece.quality());
}

bool isBetter(const vmsg::CSEquipInfo& piece, const vmsg::CSEquipInfo& other) {
  const vo::EquipmentCfg* const row = rowOf(piece);
  const vo::EquipmentCfg* const otherRow = rowOf(other);
  return row && otherRow && row->attr().attrid() == otherRow->attr().attrid() &&
         worthOf(piece) > worthOf(other);
}

bool isWorthWearing(const vmsg::CSEquipInfo& piece) {
  const vo::EquipmentCfg* const row = rowOf(piece);
  const vmsg::CSEquipInfo* const worn = row ? wornAt(row->part()) : nullptr;
  return row && (!worn || isBetter(piece, *worn));
}
