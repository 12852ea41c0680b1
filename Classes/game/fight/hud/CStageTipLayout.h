#pragma once
// The banner at the beginning of each stage of a map ("Dusty Road Stage 2"). It removes itself,
// and can be shown again.

#include "Classes/basic/panel/BaseLayout.h"

class CStageTipLayout : public BaseLayout {
public:
  CStageTipLayout() : BaseLayout("ui_v2/fight_stage_ui.ExportJson") {}

  // The map is a row of the table that the kind of fight names.
  void showStageTip(uint32_t mapID, uint32_t stage);

private:
  void initUI() override;

  Child<eng::ui::Image> m_banner{*this, "stage_bg"};
  Child<eng::ui::Label> m_text{*this, "stage_txt"};
  eng::Point m_textPlace;
};
