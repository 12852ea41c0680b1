#pragma once
// Tells what opens a locked place of the array, and leads to the shop.

#include "Classes/basic/panel/BasePanel.h"

class CWeaponArrOpenPanel : public BasePanel {
public:
  CWeaponArrOpenPanel() : BasePanel("ui_v2/weapon_arr_open_ui.ExportJson") {}

  void openFor(int place);

private:
  void initUI() override;
  void charge();

  Child<eng::ui::Label> m_condition{*this, "desc_txt"};
};
