#pragma once
// The banner that names a floor of the tower when it begins. It places and removes itself.

#include "Classes/basic/widget/DigitLabel.h"

class CNihilityLevelTip : public BaseLayout {
public:
  CNihilityLevelTip() : BaseLayout("ui_v2/nihility_level_tip_ui.ExportJson") {}

  void showLevelTip(uint32_t floor);

private:
  Child<eng::ui::Image> m_banner{*this, "mission"};
  DigitLabel m_floor{*this, "level_txt", 27};
};
