#include "Classes/game/fight/ground/CSceneBuff.h"

void CSceneBuff::age(float seconds) {
  m_age += seconds;
  if (m_row.time() != 0 && m_age > static_cast<float>(m_row.time())) vanish();
}

void CSceneBuff::Die() {
  m_isDie = true;
  playOnce("die", {this, [this] { vanish(); }});
}

void CWeaponBuff::Idle() {
  CSceneBuff::Idle();
  m_weapon = eng::make<eng::Armature>(row().res());
  m_weapon->play("fly", eng::Armature::Loop::Forever);
  add(m_weapon);
}

void CWeaponBuff::Die() {
  if (m_weapon) m_weapon->removeFromParent();
  CSceneBuff::Die();
}
