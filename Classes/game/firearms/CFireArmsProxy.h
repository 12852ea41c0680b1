#pragma once
// Asks the server about the weapons and the array, and hands its answers to CWeaponLibControl.
// Weapons are named by their GUIDs; the proxy adds their places in the bag.

#include "Classes/basic/net/QBaseProxy.h"

struct Consume;

class CFireArmsProxy : public QBaseProxy {
public:
  CFireArmsProxy();

  void sendWeaponBagRqst() { request(vmsg::CMD_WEAPON_QUERY_BAG); }
  // Takes it into the hand.
  void sendWeaponChangeRqst(uint64_t guid);
  void sendWeaponLvUpRqst(uint64_t guid, const std::vector<Consume>& consumes);
  void sendWeaponStarStepRqst(uint64_t guid, const std::vector<uint64_t>& copies);
  void sendWeaponRefitRqst(uint64_t guid);
  void sendQueryWeaponInBattleRqst() { request(vmsg::CMD_WEAPON_QUERY_ARRAY); }
  // Either GUID may be 0: the place was empty, or is to be.
  void sendChangeWeaponInBattleRqst(int place, uint64_t oldGUID, uint64_t newGUID);

private:
  void fault(const vmsg::CSCommonErrMsg& error) override;
};
