#include "Classes/game/firearms/WeaponUtils.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/CfgMaster/WeaponRefitAdditionCfgMaster.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Shooting.h"
#include "engine/base/Log.h"

namespace {

const vo::WeaponCfg* rowOf(uint32_t cfgID) {
  return the<CWeaponCfgMaster>().GetWeaponCfgByID(cfgID);
}

uint32_t inColor(uint32_t value, uint32_t color) {
  const auto* const addition = the<CWeaponRefitAdditionCfgMaster>().GetCfg(color);
  return addition ? static_cast<uint32_t>(uint64_t{value} * addition->multi() / 10000) : 0;
}

// Wraps like the whole numbers around it; a plain cast of so large a number is undefined.
uint32_t truncated(double value) { return static_cast<uint32_t>(static_cast<uint64_t>(value)); }

}  // namespace

uint32_t WeaponUtils::getShownAtk(uint32_t cfgID, uint32_t level, uint32_t color) {
  return getWeaponAtk(cfgID, level, color) + getWeaponAddCoe(cfgID, level, color);
}

uint32_t WeaponUtils::getWeaponAtk(uint32_t cfgID, uint32_t level, uint32_t color) {
  const vo::WeaponCfg* const row = rowOf(cfgID);
  if (!row) return 0;
  const uint32_t perShot = inColor(row->atk() + row->atkadd() * (level - 1), color);
  const uint32_t perSecond = perShot * row->shotspeed() / rules::kOneShotASecond;
  return truncated(perSecond * (1.0 + the<UserObj>().info.atkAddEff / 10000.0));
}

uint32_t WeaponUtils::getWeaponAddCoe(uint32_t cfgID, uint32_t level, uint32_t color) {
  const vo::WeaponCfg* const row = rowOf(cfgID);
  if (!row) {
    eng::log("[warn]WeaponUtil::getWeaponAddCoe, fail to get weapon cfg, cfg id %u", cfgID);
    return 0;
  }
  const float share = static_cast<float>(row->fightpowercoe()) / 10000.0f;
  return truncated(static_cast<float>(getWeaponAtk(cfgID, level, color)) * share);
}

uint32_t WeaponUtils::getWeaponAtkAttr(uint32_t cfgID, uint32_t level, uint32_t color) {
  const vo::WeaponCfg* const row = rowOf(cfgID);
  return row ? inColor(row->atkattrval() + row->atkattrvaladd() * (level - 1), color) : 0;
}

uint32_t WeaponUtils::getWeaponAtkAddVal(uint32_t cfgID) {
  const vo::WeaponCfg* const row = rowOf(cfgID);
  return row ? row->shotspeed() * row->atkadd() / rules::kOneShotASecond : 0;
}
