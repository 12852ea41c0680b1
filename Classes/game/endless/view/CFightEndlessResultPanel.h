/*
 * Adds a rolling score and five award slots to RunResultPanel. The number is made once in
 * initUI(), and each opening fills it and the slots anew.
 */
#pragma once
// Tells how the last endless run went, and what it has brought.

#include "Classes/basic/widget/CRollNumber.h"
#include "Classes/basic/widget/ThingSlot.h"
#include "Classes/game/endless/view/RunResultPanel.h"

class CFightEndlessResultPanel : public RunResultPanel {
public:
  CFightEndlessResultPanel() : RunResultPanel("ui/endless_result_panel.json") {}

private:
  void initUI() override;
  void onOpen() override;

  // Null until initUI() has run; onOpen() uses it unchecked.
  eng::Ref<CRollNumber> m_score;
  Child<eng::ui::Layout> m_awardsPlace{*this, "awards_layout"};
  ThingSlot m_awards[5]{{*this, "cell_0"},
                        {*this, "cell_1"},
                        {*this, "cell_2"},
                        {*this, "cell_3"},
                        {*this, "cell_4"}};
};
