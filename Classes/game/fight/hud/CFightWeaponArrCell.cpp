/*
 * Turns a weapon record and an open flag into what a slot shows. setInfo looks up the config row,
 * and usability, touch and magazine size all follow from whether there is one. The magazine is
 * kept in seconds of fire and turned into rounds just for the text.
 */
#include "Classes/game/fight/hud/CFightWeaponArrCell.h"

#include <cmath>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/CfgMaster/WeaponTypeCfgMaster.h"
#include "Classes/rules/Shooting.h"

using namespace eng;

CFightWeaponArrCell::CFightWeaponArrCell(ui::Image& picture, bool isTemporary)
    : m_picture(&picture),
      m_rounds(&picture.get<ui::Label>("bullet_val_txt")),
      m_isTemporary(isTemporary) {
  setInfo({}, false);
}

void CFightWeaponArrCell::setInfo(const vmsg::CSWeapon& weapon, bool isOpen) {
  // Null for a closed slot or a zero guid; the code below takes null as an unusable slot with an
  // empty magazine.
  const auto* const row = isOpen && weapon.weaponguid() != 0
                              ? the<CWeaponCfgMaster>().GetWeaponCfgByID(weapon.cfgid())
                              : nullptr;
  m_weapon = weapon;
  m_isUsable = row;
  m_fullRounds = row ? row->bulletshowval() : 0;
  m_maxBulletVal = row ? rules::magazineSeconds(*row) : 0;
  // Needs the two maxima above: it clamps to one and scales by the other.
  fill();

  m_picture->setTouchEnabled(m_isUsable);
  for (const char* const part : {"weapon_icon", "bullet_bg", "bullet_val_txt"})
    m_picture->get<ui::Widget>(part).setVisible(m_isUsable);
  if (!m_isTemporary)
    m_picture->setPicture(isOpen ? "fight/fight_weapon_icon_no_equip_bg.png"
                                 : "fight/fight_weapon_icon_locked_bg.png");
  // On a usable slot this replaces the empty-slot background set just above; on an unusable one it
  // returns at once and leaves that picture.
  setSelected(false);

  if (const auto* const type =
          row ? the<CWeaponTypeCfgMaster>().GetWeaponTypeCfgByID(row->weapontype()) : nullptr)
    m_picture->get<ui::Image>("weapon_icon")
        .setPicture("icon/weapon_icon/" + type->icon() + ".png");
}

void CFightWeaponArrCell::setSelected(bool isSelected) {
  if (m_isTemporary || !m_isUsable) return;
  m_picture->setPicture(isSelected ? "fight/fight_weapon_icon_select_bg.png"
                                   : "fight/fight_weapon_icon_bg.png");
}

void CFightWeaponArrCell::updateCurBulletShow(float seconds) {
  m_curBulletVal = std::clamp(seconds, 0.f, m_maxBulletVal);
  // Without a weapon the maximum is 0, and the test avoids dividing by it.
  const float part = m_maxBulletVal > 0 ? m_curBulletVal / m_maxBulletVal : 0;
  // Rounded up, so that a rest of fire still shows a round: with 30 rounds in 6 seconds, 0.1
  // seconds left make 0.5 rounds and show 1.
  const auto rounds = static_cast<unsigned>(std::ceil(static_cast<float>(m_fullRounds) * part));
  m_rounds->setText(std::to_string(rounds));
}
