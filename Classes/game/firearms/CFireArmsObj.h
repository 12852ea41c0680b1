#pragma once
// The player's weapons: the one in hand, those in the bag, and their places in the array. Filled by
// CWeaponLibControl; the lists leave out weapons that the tables do not know.

#include "Classes/ProtoDescCpp/CSWeaponMsg.pb.h"
#include "Classes/game/gear/GearStock.h"

class CFireArmsObj : public GearStock {
public:
  using Weapons = std::vector<vmsg::CSWeapon>;
  static constexpr int kInHand = -1;  // as a place in the bag or in the array

  CFireArmsObj() : GearStock(vmsg::THING_WEAPON) {}

  // --- What the server tells
  void setWeaponBag(const vmsg::CSWeaponBag& bag);
  void updateWeaponBag(const vmsg::CSWeapon& weapon);
  void setWeaponInBattleInfo(const vmsg::CSWeaponInBattleRsp& array) { m_array = array; }
  // Forgets the weapons of the player who left.
  void reset() { *this = {}; }

  // --- The bag
  const vmsg::CSWeaponBag& getWeaponBag() const { return m_bag; }
  std::vector<rules::Gear> owned() const override;
  const vmsg::CSWeapon* getWeaponByGUID(uint64_t guid) const;
  bool isInHand(uint64_t guid) const { return guid == m_bag.playerweapon().weaponguid(); }
  // Its place as requests name it; 0 for an unknown one.
  int getWeaponIdx(uint64_t guid) const;
  // How many of that row lie in the bag.
  uint32_t getWeaponNumByCfgID(uint32_t cfgID) const;
  bool isWeaponBagFull() const;

  // --- The library: the one in hand first, then by grade
  Weapons getWeaponsInBagByType(uint32_t type) const;
  // The weapons of a type that the player lacks, each by its first row.
  std::vector<uint32_t> getWeaponsInCfg(uint32_t type) const;

  // --- The array
  const vmsg::CSWeaponInBattleRsp& getWeaponInBattleInfo() const { return m_array; }
  // Locked and empty when the server has told no such place.
  const vmsg::CSInbattleWeaponElmt& getArrayCell(int place) const;
  // The free weapons that may go to a place of the array or into the hand, the best first: no two
  // that the hero carries are of one type.
  Weapons getChangeWeaponLst(int place) const;

private:
  std::vector<rules::Gear> edibleFor(const rules::Gear& eater) const override;
  void setAllWeaponBag();
  bool isFree(const vmsg::CSWeapon& weapon) const;

  vmsg::CSWeaponBag m_bag;
  Weapons m_all;  // the one in hand, then by level and experience
  vmsg::CSWeaponInBattleRsp m_array;
};
