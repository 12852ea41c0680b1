#pragma once
// What a fighter shoots with: the values of its weapon, or modest ones when it has none, and how
// long its magazine still fires.

#include <cstdint>

#include "Classes/ProtoDescCpp/Macros.pb.h"

namespace com::cfg::vo {
class WeaponCfg;
}

class FighterGun {
public:
  // With a full magazine. 0 is no weapon.
  void take(uint32_t weaponCfgID, uint32_t roleAtkSpeed);
  // Null without a weapon.
  const com::cfg::vo::WeaponCfg* row() const { return m_row; }

  uint32_t GetBulletID() const;
  uint32_t GetShootSpeed() const;
  uint32_t GetBulletShootDistance() const;
  uint32_t GetBulletPenatrate() const;
  uint32_t GetBulletAttenuation() const { return SYSTEM_RATIO_BASE; }
  // Seconds from shot to shot; 0 for a beam.
  double GetShootInterval() const { return m_interval; }

  // --- The magazine, in seconds of fire
  void setIsBulletLimit(bool isLimited) { m_isLimited = isLimited; }
  bool getIsBulletLimit() const { return m_isLimited; }
  void setBulletTime(float seconds) { m_bulletTime = seconds; }
  float getBulletTime() const { return m_bulletTime; }
  bool isEmpty() const { return m_isLimited && m_bulletTime <= 0; }

private:
  const com::cfg::vo::WeaponCfg* m_row = nullptr;
  double m_interval = 0;
  bool m_isLimited = false;
  float m_bulletTime = 0;
};
