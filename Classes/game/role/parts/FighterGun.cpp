/*
 * Turns a weapon's table row into the pace and reach of a fighter's fire. take() looks up the row
 * and works out the interval once, and the getters read the row on each call, with fixed values in
 * its place when there is none.
 */
#include "Classes/game/role/parts/FighterGun.h"

#include <limits>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/BulletCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/game/fight/rules/Trail.h"
#include "Classes/rules/Shooting.h"

namespace {

constexpr double kIntervalWithoutWeapon = 0.2;

}  // namespace

void FighterGun::take(uint32_t weaponCfgID, uint32_t roleAtkSpeed) {
  m_row = the<CWeaponCfgMaster>().GetWeaponCfgByID(weaponCfgID);
  m_interval = kIntervalWithoutWeapon;
  if (!m_row) return;
  m_bulletTime = rules::magazineSeconds(*m_row);
  // The row must be set by now, since GetShootSpeed() reads it. Adding as doubles keeps the sum of
  // two large speeds from wrapping.
  const double speed = static_cast<double>(GetShootSpeed()) + roleAtkSpeed;
  // A speed of 0 gives an endless interval instead of a division by zero.
  m_interval = speed > 0 ? rules::kOneShotASecond / speed : std::numeric_limits<double>::infinity();

  const vo::BulletCfg* const bullet = the<CBulletCfgMaster>().GetBulletCfgByID(m_row->bulletid());
  // Comes last because a beam's 0 has to override the interval worked out from the speed.
  if (bullet && isBeam(static_cast<TRAJECTORY_TYPE>(bullet->bullettype()))) m_interval = 0;
}

uint32_t FighterGun::GetBulletID() const { return m_row ? m_row->bulletid() : 1; }

uint32_t FighterGun::GetShootSpeed() const { return m_row ? m_row->shotspeed() : 10; }

uint32_t FighterGun::GetBulletShootDistance() const { return m_row ? m_row->shotrange() : 100; }

uint32_t FighterGun::GetBulletPenatrate() const { return m_row ? m_row->penetrateval() : 1; }
