/*
 * Works out a weapon's attack figures from its row in CWeaponCfgMaster. The attack on screen is
 * the base attack plus a share of that same attack, so a change to getWeaponAtk() moves both
 * parts.
 */
#include "Classes/game/firearms/WeaponUtils.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/rules/Shooting.h"
#include "engine/base/Log.h"

namespace {

const vo::WeaponCfg* rowOf(uint32_t cfgID) {
  return the<CWeaponCfgMaster>().GetWeaponCfgByID(cfgID);
}

}  // namespace

uint32_t WeaponUtils::getShownAtk(uint32_t cfgID, uint32_t level, uint32_t color) {
  return getWeaponAtk(cfgID, level, color) + getWeaponAddCoe(cfgID, level, color);
}

// The master takes the colour before the level here, but the level before the colour in
// GetWeaponAtkAttrAdd(). All are plain numbers, so a swap would compile.
uint32_t WeaponUtils::getWeaponAtk(uint32_t cfgID, uint32_t level, uint32_t color) {
  return static_cast<uint32_t>(the<CWeaponCfgMaster>().GetWeaponAtkAdd(cfgID, color, level));
}

uint32_t WeaponUtils::getWeaponAddCoe(uint32_t cfgID, uint32_t level, uint32_t color) {
  const vo::WeaponCfg* const row = rowOf(cfgID);
  if (!row) {
    eng::log("[warn]WeaponUtil::getWeaponAddCoe, fail to get weapon cfg, cfg id %u", cfgID);
    return 0;
  }
  // The row's fightpowercoe is a part of SYSTEM_RATIO_BASE: at half of the base, an attack of 300
  // adds 150.
  const float share = static_cast<float>(row->fightpowercoe()) / float{SYSTEM_RATIO_BASE};
  const float coe = static_cast<float>(getWeaponAtk(cfgID, level, color)) * share;
  // Wraps; a plain cast of so large a number is undefined.
  return static_cast<uint32_t>(static_cast<uint64_t>(coe));
}

uint32_t WeaponUtils::getWeaponAtkAttr(uint32_t cfgID, uint32_t level, uint32_t color) {
  return static_cast<uint32_t>(the<CWeaponCfgMaster>().GetWeaponAtkAttrAdd(cfgID, level, color));
}

// Multiplies before it divides, so that less is lost to rounding.
uint32_t WeaponUtils::getWeaponAtkAddVal(uint32_t cfgID) {
  const vo::WeaponCfg* const row = rowOf(cfgID);
  return row ? row->shotspeed() * row->atkadd() / rules::kOneShotASecond : 0;
}
