/*
 * Shows one picture at a time in the slot, and remembers the piece only for equipment; setWeapon
 * leaves m_piece alone.
 */
#include "Classes/game/bag/role/EquipCell.h"

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/widget/ItemUtils.h"

void EquipCell::setInfo(const vmsg::CSEquipInfo& piece) {
  m_piece = piece;
  show(ItemUtils::getItemIcon(vmsg::THING_EQUIPMENT, piece.equipid()));
}

void EquipCell::setWeapon(const vmsg::CSWeapon& weapon) {
  show(ItemUtils::getItemIcon(vmsg::THING_WEAPON, weapon.cfgid()));
}

void EquipCell::clearInfo() {
  m_piece.Clear();
  show(m_emptyPicture);
}

// Weapons are longer than the slot.
void EquipCell::show(const std::string& picture) {
  m_icon->setAdaptToContent(true);
  m_icon->setPicture(picture);
  // Shrinks but never enlarges: a slot 80 wide halves a picture of 160. The lower bound avoids
  // dividing by zero.
  m_icon->setScale(std::min(1.0f, size().width / std::max(m_icon->size().width, 1.0f)));
}
