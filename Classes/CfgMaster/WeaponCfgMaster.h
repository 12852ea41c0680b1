#pragma once
// The weapons, one row for each star and step that a weapon can reach.

#include <string>
#include <vector>

#include "Classes/CfgDescCpp/WeaponCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponCfgMaster : public CCfgKeyMaster<&vo::WeaponCfgSet::weaponcfg, &vo::WeaponCfg::cfgid> {
public:
  // Id 0 stands for no weapon.
  const Row* GetWeaponCfgByID(uint32_t id) const { return id == 0 ? nullptr : find(id, __func__); }
  // To change the row until the table is loaded again.
  Row* GetMutableWeaponCfgByID(uint32_t id) { return const_cast<Row*>(find(id, __func__)); }
  uint32_t getWeaponLv(uint32_t id) const;
  std::string getName(uint32_t id) const;
  std::string getIcon(uint32_t id) const;
  std::string getWeaponDesc(uint32_t id) const;

  // The row of a weapon at another star and step. 0, or -1 when it does not get there.
  int GetWeaponCfgByStarAndStep(uint32_t weapon, uint32_t star, uint32_t step, Row& found) const;
  // The row ids of all weapons of a type.
  std::vector<uint32_t> getWeaponsByType(uint32_t type) const;
  // The row id of some weapon at that star and step; 0 when there is none.
  uint32_t getWeaponRandByStarAndStep(uint32_t star, uint32_t step, uint32_t lowestWeapon) const;

  std::string getAtkAttrTypeDesc(uint32_t type) const;
  // "Green weapon"; a quality without a colour is just a weapon.
  std::string getWeaponColorDesc(uint32_t quality) const;

  // What a weapon adds to its bearer's elemental attack and to the attack.
  int GetWeaponAtkAttrAdd(uint32_t id, uint32_t level, uint32_t quality) const;
  int GetWeaponAtkAdd(uint32_t id, uint32_t quality, uint32_t level) const;
  // With another array's bonus than the player's, in ten-thousandths.
  int GetWeaponAtkAdd(uint32_t id, uint32_t quality, uint32_t level, uint32_t arrayBonus) const;

  static uint32_t MakeKey(uint32_t weapon, uint32_t star, uint32_t step) {
    return (weapon & 255) << 16 | (star & 255) << 8 | (step & 255);
  }

private:
  int SetCfg() override;
  void Clear() override;

  CfgIndex<uint32_t> m_byStarAndStep;
};
