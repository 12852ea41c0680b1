/*
 * updateUI puts the outcome and the server's gains into the child widgets, and leave, wired up in
 * initUI, ends the screen.
 */
#pragma once
// What an arena fight has brought. Its button leads back to the city.

#include "Classes/ProtoDescCpp/CSArenaMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"

class CArenaResultPanel : public BasePanel {
public:
  // Taps outside are ignored, because closing alone would skip the return that leave makes.
  CArenaResultPanel()
      : BasePanel("ui_v2/arena_result_panel_ui.ExportJson", {.clickOutToClose = false}) {}

  void updateUI(bool isWon, const vmsg::CSArenaEndFightRsp& gains);

private:
  void initUI() override { whenTapped("sure_btn", &CArenaResultPanel::leave); }
  void leave();

  Child<eng::ui::Image> m_title{*this, "result_img"};
  Child<eng::ui::Label> m_score{*this, "score_txt"};
  Child<eng::ui::Label> m_coins{*this, "award_coin_txt"};
  Child<eng::ui::Label> m_medals{*this, "award_arena_coin_txt"};
};
