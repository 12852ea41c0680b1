#pragma once
// Names and describes one thing. Every screen opens it by TipControl::showItemTipPanel().

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/ThingSlot.h"

class CWeaponRefitTipPanel : public BasePanel {
public:
  CWeaponRefitTipPanel() : BasePanel("ui_v2/weapon_refit_tip_panel.ExportJson") {}

  // Before it opens.
  void setThing(unsigned thingType, unsigned count, unsigned cfgID);

private:
  void onOpen() override;

  unsigned m_type = 0;
  unsigned m_count = 0;
  unsigned m_cfgID = 0;
  ThingSlot m_cell{*this, "cell"};
  Child<eng::ui::Label> m_name{*this, "name_txt"};
  Child<eng::ui::Label> m_desc{*this, "desc_txt"};
};
