#pragma once
// What the hero has in a fight: the weapon in his hand, which may be lent, and the strength that
// the gens of a run give him. It lies over the player's own values and is never written into them:
// the server may renew those at any moment, and after the fight there is nothing to give back.
//
//   record.setInfoByUserInfo(scene.loadout().hero());

#include <cstdint>
#include <optional>

#include "Classes/ProtoDescCpp/CSWeaponMsg.pb.h"

struct UserInfo;

// The WeaponGUID of a weapon that is lent for one fight.
inline constexpr uint64_t kLentWeaponGUID = 9999;

class Loadout {
public:
  void take(const vmsg::CSWeapon& weapon) { m_weapon = weapon; }
  // By so much per 10000.
  void raiseAttack(uint32_t rate) { m_attackAdd = rate; }
  void raiseDefence(uint32_t rate) { m_defenceAdd = rate; }  // and his hit points

  // The player's own until he takes another.
  const vmsg::CSWeapon& weapon() const;
  // The player as he is now, with all this.
  UserInfo hero() const;

private:
  std::optional<vmsg::CSWeapon> m_weapon;
  uint32_t m_attackAdd = 0;
  uint32_t m_defenceAdd = 0;
};
