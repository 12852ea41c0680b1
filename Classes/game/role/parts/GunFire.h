#pragma once
// The flash at a hero's muzzle and the rattle of a gun that sounds for as long as it fires.

#include "engine/armature/Armature.h"

namespace com::cfg::vo {
class WeaponCfg;
}

// Where the shots of that weapon, or of none, leave a figure: at its fire point with the weapon's
// number, or else at the plain one. Null when it has neither.
eng::Bone* firePointOf(eng::Armature& body, const com::cfg::vo::WeaponCfg* weapon);

class GunFire {
public:
  ~GunFire() { HideGunFire(); }

  // Every frame while the gun fires: the flash stays at the muzzle.
  void ShowGunFire(eng::Armature& body, const com::cfg::vo::WeaponCfg& weapon);
  void HideGunFire();

private:
  void start(eng::Armature& body, const com::cfg::vo::WeaponCfg& weapon);

  bool m_isFiring = false;
  eng::Ref<eng::Armature> m_flash;
  int m_sound = 0;
};
