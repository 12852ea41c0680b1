#include "Classes/game/fight/scene/Loadout.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Runs.h"

const vmsg::CSWeapon& Loadout::weapon() const {
  return m_weapon ? *m_weapon : the<UserObj>().info.weapon;
}

UserInfo Loadout::hero() const {
  UserInfo hero = the<UserObj>().info;
  hero.ATK = rules::raised(hero.ATK, m_attackAdd);
  hero.DEF = rules::raised(hero.DEF, m_defenceAdd);
  hero.HP = rules::raised(hero.HP, m_defenceAdd);
  if (!m_weapon) return hero;

  hero.takeWeapon(*m_weapon);
  // A better one that stands in for his own lies in that one's slot.
  for (CWeaponArrInfo& slot : hero.weaponArr) {
    if (slot.weapon.weaponguid() == m_weapon->weaponguid()) slot.weapon = *m_weapon;
  }
  return hero;
}
