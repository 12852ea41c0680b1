/*
 * Draws a library tab as chosen or not by picture, colour and font size, and hides the number with
 * its ground at zero.
 */
#include "Classes/game/firearms/library/CWeaponTypeItem.h"

void CWeaponTypeItem::setNum(size_t count) {
  m_count->setText(std::to_string(count));
  m_count->setVisible(count > 0);
  m_countGround->setVisible(count > 0);
}

void CWeaponTypeItem::setSelected(bool selected) {
  CBaseItem::setSelected(selected);
  m_ground->setPicture(selected ? "share/btn_tab_down.png" : "share/btn_tab_up.png");
  m_title->setColor(selected ? eng::Color{255, 250, 174} : eng::Color{123, 188, 225});
  eng::Font font = m_title->font();
  // Only the size changes; the rest of the label's font is kept.
  font.size = selected ? 24 : 22;
  m_title->setFont(font);
}
