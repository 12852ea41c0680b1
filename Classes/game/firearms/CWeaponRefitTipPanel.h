#pragma once
// Tells what one thing is. TipControl opens it for all screens.

#include "Classes/basic/panel/ClosedPanel.h"

class CWeaponRefitTipPanel : public ClosedPanel {
public:
  void setThing(unsigned thingType, unsigned count, unsigned cfgID) {
    m_type = thingType;
    m_count = count;
    m_cfgID = cfgID;
  }
  unsigned getType() const { return m_type; }
  unsigned getCnt() const { return m_count; }
  unsigned getCfgID() const { return m_cfgID; }

private:
  unsigned m_type = 0;
  unsigned m_count = 0;
  unsigned m_cfgID = 0;
};
