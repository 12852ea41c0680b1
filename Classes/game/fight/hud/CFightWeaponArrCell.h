#pragma once
// One slot of the weapon bar: locked, empty, or a weapon's outline with the rounds that it has
// left. It works on a picture of the bar's layout.

#include "Classes/CfgDescCpp/WeaponCfg.pb.h"
#include "Classes/ProtoDescCpp/CSPlayerMsg.pb.h"
#include "engine/ui/Controls.h"

class CFightWeaponArrCell {
public:
  // The slot for a lent weapon keeps its picture, whatever happens.
  CFightWeaponArrCell(eng::ui::Image& picture, bool isTemporary);

  // With a full magazine.
  void setInfo(const vmsg::CSWeapon& weapon, bool isOpen);
  void setSelected(bool isSelected);
  void show(bool isShown) { m_picture->setVisible(isShown); }
  void updateCurBulletShow(float seconds);
  void fill() { updateCurBulletShow(m_maxBulletVal); }

  bool isShown() const { return m_picture->isVisible(); }
  bool isUsable() const { return m_isUsable; }
  const vmsg::CSWeapon& getWeapon() const { return m_weapon; }
  // Seconds of fire; 0 without a weapon.
  float getCurBulletVal() const { return m_curBulletVal; }

private:
  eng::Ref<eng::ui::Image> m_picture;
  eng::Ref<eng::ui::Label> m_rounds;
  bool m_isTemporary;
  bool m_isUsable = false;
  vmsg::CSWeapon m_weapon;
  uint32_t m_fullRounds = 0;
  float m_maxBulletVal = 0;
  float m_curBulletVal = 0;
};
