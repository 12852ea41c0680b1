#pragma once
// Tells how the last climb of the tower went, and what it has brought.

#include "Classes/basic/widget/DigitLabel.h"
#include "Classes/basic/widget/ScrollMark.h"
#include "Classes/basic/widget/Thing.h"
#include "Classes/game/endless/view/RunResultPanel.h"

class CNihilityResultPanel : public RunResultPanel {
public:
  CNihilityResultPanel() : RunResultPanel("ui_v2/nihility_result_ui.ExportJson") {}

private:
  void onOpen() override;
  void showAwards(Things awards);

  DigitLabel m_score{*this, "score_txt", 19};
  Child<eng::ui::ScrollView> m_awards{*this, "award_list"};
  ScrollMark m_mark{*this, "award_list", "slider_img"};
};
