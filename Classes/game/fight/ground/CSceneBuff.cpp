/*
 * Ends a ground buff when its time is over or its "die" has played, and hangs a looping weapon
 * figure on weapon buffs.
 */
#include "Classes/game/fight/ground/CSceneBuff.h"

#include "Classes/basic/widget/Effects.h"

void CSceneBuff::age(float seconds) {
  m_age += seconds;
  // A time of 0 means no limit.
  if (m_row.time() != 0 && m_age > static_cast<float>(m_row.time())) vanish();
}

void CSceneBuff::Die() {
  m_isDie = true;
  playOnce("die", {this, [this] { vanish(); }});
}

void CWeaponBuff::Idle() {
  CSceneBuff::Idle();
  m_weapon = &playForever(*this, row().res(), {}, 0);
}

void CWeaponBuff::Die() {
  if (m_weapon) m_weapon->removeFromParent();
  CSceneBuff::Die();
}
