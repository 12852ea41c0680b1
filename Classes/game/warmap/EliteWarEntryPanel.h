/*
 * The panel keeps nothing but a stage id; the rest is read from the tables and CLevelObj at each
 * redraw.
 */
#pragma once
// Shows an elite stage before the player enters it: the advised level, its goal and what can be
// won.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/basic/widget/ThingSlot.h"

class EliteWarEntryPanel : public BasePanel, public GuideContainer {
public:
  EliteWarEntryPanel()
      : BasePanel("ui_v2/EliteWarInfoPanelUI.ExportJson"),
        GuideContainer(GUIDE_UI_ELITE_WAR_ENTRY) {}

  // Use this and not open() to show another stage: open() by itself draws whichever id is still
  // held.
  void openWithEliteWarMapID(uint32_t stage);
  void updateUI();

private:
  void initUI() override;
  void onOpen() override { updateUI(); }
  void enter();

  // Stays after closing, until the next openWithEliteWarMapID. If no row has this id, updateUI
  // closes the panel.
  uint32_t m_stage = 0;

  Child<eng::ui::Label> m_name{*this, "war_map_txt"};
  Child<eng::ui::Label> m_level{*this, "better_level_val_txt"};
  Child<eng::ui::Label> m_goal{*this, "win_cond_val_txt"};
  Child<eng::ui::Layout> m_awardArea{*this, "awards_layout"};
  ThingSlot m_awards[5]{{*this, "item_1_img"},
                        {*this, "item_2_img"},
                        {*this, "item_3_img"},
                        {*this, "item_4_img"},
                        {*this, "item_5_img"}};
  Child<eng::ui::Button> m_enter{*this, "enter_btn"};
};
