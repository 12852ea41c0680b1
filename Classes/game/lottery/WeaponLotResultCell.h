#pragma once
// One prize with its name below; a tap tells what it is. The lottery reveals its prizes in such
// cells, and so do the results of fights.

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/basic/widget/ThingSlot.h"

class WeaponLotResultCell : public BaseLayout {
public:
  WeaponLotResultCell() : BaseLayout("ui_v2/weapon_lottery_result_cell.ExportJson") {}

  void setInfo(unsigned thingType, unsigned count, unsigned cfgID);
  void hideName() { m_name->setVisible(false); }
  // The icon's middle, for effects around it.
  eng::Point iconPlace() const { return (*m_slot).position(); }

private:
  ThingSlot m_slot{*this, "cell_bg"};
  Child<eng::ui::Label> m_name{*this, "name_txt"};
};
