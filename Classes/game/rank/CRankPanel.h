#pragma once
// The best hundred of four rankings, with the player's own place, the coins that it last brought
// him, and the time until the next award. A tap on a row shows that player.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/TabRow.h"
#include "Classes/basic/widget/Countdown.h"

class CRankPanel : public BasePanel {
public:
  CRankPanel() : BasePanel("ui_v2/RankPanelUI.ExportJson") {}

  // From what CRankControl holds, unless that is of another ranking than the chosen one.
  void updateUI();
  void updateMyRank();
  void updateGift();

private:
  void initUI() override;
  void onOpen() override;
  void onClose() override { m_countdown.stop(); }
  uint32_t rankType() const;
  void ask();
  void showPlayer(eng::ui::ListView& list, int row);
  void askForAwards();

  Countdown m_countdown{*this,
                        "timer_txt",
                        {this, &CRankPanel::askForAwards},
                        Countdown::Hours::SHOWN,
                        Countdown::End::AT_ZERO};
  TabRow m_tabs{*this,
                {"power_tab_btn", "score_tab_btn", "stage_tab_btn", "gold_tab_btn"},
                {this, &CRankPanel::ask},
                TabRow::Titles::GROWING};
  Child<eng::ui::ListView> m_list{*this, "table"};
  Child<eng::ui::Label> m_nobody{*this, "tip_txt"};
};
