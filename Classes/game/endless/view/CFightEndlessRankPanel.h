#pragma once
// The door to the endless mode: the best runs of all players, and the player's own rank.

#include "Classes/basic/panel/BasePanel.h"

class CFightEndlessRankPanel : public BasePanel {
public:
  CFightEndlessRankPanel() : BasePanel("ui_v2/endless_rank_panel_ui.ExportJson") {}

  void updateUI();
  // From 0; negative for none.
  void updateMyRank(int rank);

private:
  void initUI() override { whenTapped("enter_btn", &CFightEndlessRankPanel::goToGens); }
  void onOpen() override;
  void goToGens();

  Child<eng::ui::ListView> m_table{*this, "table"};
  Child<eng::ui::Label> m_emptyTip{*this, "tip_txt"};
  Child<eng::ui::Label> m_myRank{*this, "rank_txt"};
};
