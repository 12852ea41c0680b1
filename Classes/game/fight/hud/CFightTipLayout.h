#pragma once
// The "GO!" with its arrow that sends the hero on to the right.

#include "Classes/basic/panel/BaseLayout.h"

class CFightTipLayout : public BaseLayout {
public:
  CFightTipLayout() : BaseLayout("ui_v2/fight_next_tip_ui.ExportJson") {}

  void startAct();
  void stopAct();

private:
  void initUI() override;

  Child<eng::ui::Widget> m_word{*this, "go_img"};
  Child<eng::ui::Widget> m_arrow{*this, "tip_arrow"};
  eng::Point m_arrowPlace;
};
