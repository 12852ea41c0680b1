/*
 * Fills a tip with the picture, name and description of one thing, from the type, count and ID
 * that setThing() stored before the opening.
 */
#include "Classes/game/firearms/CWeaponRefitTipPanel.h"

#include "Classes/basic/widget/ItemUtils.h"

// Touches no widget: onOpen() reads these values, so a call on an open panel changes nothing on
// screen.
void CWeaponRefitTipPanel::setThing(unsigned thingType, unsigned count, unsigned cfgID) {
  m_type = thingType;
  m_count = count;
  m_cfgID = cfgID;
}

void CWeaponRefitTipPanel::onOpen() {
  eng::log("[trace]CWeaponRefitTipPanel,type %u, num %u, cfg id %u", m_type, m_count, m_cfgID);
  m_cell.show(m_type, m_cfgID, m_count);
  // Only square frames come in the colours of the qualities.
  if (ItemUtils::getShapeType(m_type, m_cfgID) != vmsg::THING_WEAPON)
    (*m_cell).setPicture(ItemUtils::getColorBgImg(ItemUtils::getItemColor(m_type, m_cfgID)));
  m_name->setText(ItemUtils::getItemName(m_type, m_cfgID));
  m_desc->setText(ItemUtils::getItemDesc(m_type, m_cfgID));
}
