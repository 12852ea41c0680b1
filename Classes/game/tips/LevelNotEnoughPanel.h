#pragma once
// Opens when a level is missing, with entries to what gives experience.

#include "Classes/basic/panel/BasePanel.h"

class LevelNotEnoughPanel : public BasePanel {
public:
  LevelNotEnoughPanel() : BasePanel("ui_v2/LevelNotEnoughPanelUI.ExportJson") {}

  void openWithLimitLevel(unsigned level);

private:
  void enter(unsigned entry);

  Child<eng::ui::Label> m_prompt{*this, "prompt_txt"};
  Child<eng::ui::Layout> m_entries{*this, "entrys_layout"};
};
