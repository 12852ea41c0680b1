/*
 * Copies weapons and equipment between their protocol messages and the common Gear, and works out
 * what worn equipment is worth. A caller takes a Gear with gearOf, lets it grow, and puts it back
 * with store into the message it came from. Nothing checks that the message is the same one.
 */
#include "Classes/rules/Gear.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/EquipRefitAdditionCfgMaster.h"
#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "engine/base/Log.h"

namespace rules {
namespace {

// Works for both messages because they name these four fields alike. The values must stay in the
// order of Gear's members.
template <class Record>
Gear gearWith(uint32_t kind, uint64_t guid, uint32_t cfgID, const Record& record) {
  return {kind, guid, cfgID, record.level(), record.quality(), record.exp(), record.totalexp()};
}

// Kind and guid are left out, since growing doesn't change which thing it is.
template <class Record>
void storeGrowth(const Gear& gear, Record& record) {
  record.set_level(gear.level);
  record.set_quality(gear.quality);
  record.set_exp(gear.exp);
  record.set_totalexp(gear.totalExp);
}

}  // namespace

Gear gearOf(const vmsg::CSWeapon& weapon) {
  return gearWith(vmsg::THING_WEAPON, weapon.weaponguid(), weapon.cfgid(), weapon);
}

Gear gearOf(const vmsg::CSEquipInfo& piece) {
  return gearWith(vmsg::THING_EQUIPMENT, piece.equipguid(), piece.equipid(), piece);
}

void store(const Gear& gear, vmsg::CSWeapon& weapon) {
  weapon.set_cfgid(gear.cfgID);
  storeGrowth(gear, weapon);
}

void store(const Gear& gear, vmsg::CSEquipInfo& piece) {
  piece.set_equipid(gear.cfgID);
  storeGrowth(gear, piece);
}

uint32_t equipValue(uint32_t cfgID, uint32_t level, uint32_t quality) {
  const auto* const row = the<CEquipmentCfgMaster>().GetEquipCfgByID(cfgID);
  if (!row) {
    eng::log("[warn]ItemUtils::getEquipAttrVal,fail to get equip cfg,cfgid=%u", cfgID);
    return 0;
  }
  const auto* const addition = the<CEquipRefitAdditionCfgMaster>().GetCfg(quality);
  if (!addition) {
    eng::log(
        "[warn]ItemUtils::getEquipAttrVal,fail to get EquipRefitAdditionCfg,quality=%u,cfgid=%u",
        quality, cfgID);
    return 0;
  }
  // Levels count from 1, so the first adds nothing: with a base of 100 and 10 a level, level 3 has
  // 120 before the quality's ratio.
  const uint32_t plain = row->attr().attrval() + row->attradd() * (level - 1);
  return static_cast<uint32_t>(uint64_t{plain} * addition->multi() / SYSTEM_RATIO_BASE);
}

}  // namespace rules
