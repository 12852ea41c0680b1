#pragma once
// Shows a normal stage before the player enters it: his stars, its goal and what can be won. From
// here he fights it alone or with a friend, or sweeps it. Open it, then name the stage.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/game/tips/AwardRow.h"

namespace com::cfg::vo {
class WarMapCfg;
}

class CLevelEnterPanel : public BasePanel, public GuideContainer {
public:
  CLevelEnterPanel()
      : BasePanel("ui_v2/WarInfoPanelUI.ExportJson"), GuideContainer(GUIDE_UI_LEVEL_ENTER) {}

  // A stage that no table has closes the panel.
  void setLevelID(uint32_t stage);
  void updateUI();
  // The bag that was asked for is there.
  void updateInfoCallBack();
  // Offers one more fight today for gold. No button of the panel leads here.
  void doBuyCnt();

private:
  using Stage = com::cfg::vo::WarMapCfg;

  void initUI() override;
  void onOpen() override { query(); }
  void query() override;
  void onClose() override { closeLoading(); }

  const Stage* stage() const;
  void showSweeps();
  void showHiddenAwards(const Stage& stage);

  void enter();
  void doSweep(uint32_t rounds);
  void fightTogether();
  void buyCnt();
  // Each tells the player when he lacks it, and offers what can be bought.
  bool requireAllForFight() const;
  bool requireFights(uint32_t rounds) const;
  bool requireStaminaOf(uint32_t rounds) const;
  static void buyManualTip();

  uint32_t m_levelID = 0;

  Child<eng::ui::Label> m_name{*this, "war_name_txt"};
  Child<eng::ui::Image> m_stars[3]{
      {*this, "score_star_0"}, {*this, "score_star_1"}, {*this, "score_star_2"}};
  Child<eng::ui::Label> m_stamina{*this, "manual_cost_val_txt"};
  Child<eng::ui::Label> m_fightsLeft{*this, "fights_left_val_txt"};
  Child<eng::ui::Label> m_goal{*this, "win_cond_val_txt"};
  AwardRow m_drops{*this, "drop_list"};
  Child<eng::ui::ListView> m_boxes{*this, "spec_drop_list"};
  Child<eng::ui::Label> m_sweepCards{*this, "sweep_card_cnt_txt"};
  Child<eng::ui::Button> m_together{*this, "fight_together_btn"};
};
