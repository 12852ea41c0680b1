/*
 * Keys the weapon feeding table by item id, so that an item's row can be fetched or the item
 * merely tested for having one.
 */
#pragma once
// The items that feed weapons.

#include "Classes/CfgDescCpp/WeaponExpItemCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponExpItemCfgMaster : public CCfgKeyMaster<&vo::WeaponExpItemCfgSet::weaponexpitemcfg,
                                                     &vo::WeaponExpItemCfg::itemcfgid> {
public:
  const Row* GetWeaponExpItemCfgByID(uint32_t item) const { return find(item, __func__); }
  bool CheckItemIsExpItem(uint32_t item) const { return peek(item) != nullptr; }
};
