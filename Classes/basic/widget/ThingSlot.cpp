/*
 * Shows a thing through an icon cell inside the layout's picture. The cell is made by the first
 * show and used again by later ones; clear empties it and hides the picture.
 */
#include "Classes/basic/widget/ThingSlot.h"

#include "Classes/basic/tool/CToolUtils.h"

void ThingSlot::show(unsigned thingType, unsigned cfgID, unsigned count, eng::Color color) {
  if (!m_icon) {
    m_icon = eng::make<IconCell>();
    m_icon->showNumTxt();
    m_icon->setTouchEnabled(false);  // taps are for the picture
    m_picture->add(m_icon);
  }
  m_picture->setVisible(true);
  m_icon->setInfo(static_cast<int>(thingType), static_cast<int>(count), static_cast<int>(cfgID),
                  color);
  CToolUtils::adjustIconBgSize(thingType, cfgID, &*m_picture);
  CToolUtils::adjustFragIcon(thingType, m_picture);
}

void ThingSlot::clear() {
  m_picture->setVisible(false);
  // A slot may be cleared before it has ever shown anything.
  if (m_icon) m_icon->clearCell();
}
