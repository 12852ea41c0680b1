#pragma once
// How much damage each kind of attack does to each kind of armour.

#include "Classes/CfgDescCpp/BattleDefRatioCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

inline uint32_t battleDefRatioKey(uint32_t attackType, uint32_t armorType) {
  return attackType * 10000 + armorType * 100;
}

inline uint32_t battleDefRatioKeyOf(const vo::BattleDefRatioCfg& row) {
  return battleDefRatioKey(row.atktype(), row.armortype());
}

class CBattleDefRatioCfgMaster
    : public CCfgKeyMaster<&vo::BattleDefRatioCfgSet::battlecfg, &battleDefRatioKeyOf> {
public:
  // Takes a battleDefRatioKey.
  const Row* GetBattleDefRatioCfgByID(uint32_t key) const { return find(key, __func__); }
};
