#pragma once
// The rules of the weapon array.

#include "Classes/basic/panel/BasePanel.h"

class CWeaponArrRulePanel : public BasePanel {
public:
  CWeaponArrRulePanel() : BasePanel("ui_v2/weapon_arr_rule_ui.ExportJson") {}

private:
  void initUI() override;
};
