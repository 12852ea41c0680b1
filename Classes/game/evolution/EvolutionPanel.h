#pragma once
// The evolution's screen. One tab shows its steps page by page, with what the next one costs and
// what all have brought; the other shows the skills, and lets the player choose one for his fights.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/TabRow.h"
#include "engine/ui/PageView.h"

class EvolutionPage;

class EvolutionPanel : public BasePanel {
public:
  EvolutionPanel();

  // The server has answered.
  void updateUI();
  // Coins or stones may have changed.
  void refresh() override { showNeeds(); }

private:
  enum Tab { TAB_EVOLUTION, TAB_SKILLS };

  void initUI() override;
  void onOpen() override;
  void switchTab(int tab);

  // --- The steps
  void updateEvolution();
  EvolutionPage& pageAt(uint32_t number);
  void pointAt(uint32_t step);
  void showNeeds();
  void showTotals();
  void showPageNumber(int page);
  void evolve();

  // --- The skills
  void updateSkills();
  void showSkill(size_t index);
  void useSkill();

  TabRow m_tabs{*this,
                {"evolution_tab_btn", "skills_tab_btn"},
                {this, &EvolutionPanel::switchTab},
                TabRow::Titles::LARGE};
  size_t m_shownSkill = 0;

  Child<eng::ui::PageView> m_pages{*this, "star_page"};
  Child<eng::ui::Label> m_pageNumber{*this, "page_num_txt"};
  Child<eng::ui::Layout> m_tip{*this, "attr_tip_layout"};
  Child<eng::ui::Image> m_tipPlate{*this, "attr_tip_img"};
  Child<eng::ui::Label> m_tipName{*this, "attr_txt"};
  Child<eng::ui::Label> m_tipValue{*this, "attr_val_txt"};
  Child<eng::ui::Layout> m_needs{*this, "needs_layout"};
  Child<eng::ui::Label> m_needLevel{*this, "need_level_txt"};
  Child<eng::ui::Label> m_needCoins{*this, "need_coin_val_txt"};
  Child<eng::ui::Label> m_needStones{*this, "need_power_stone_val_txt"};
  Child<eng::ui::Label> m_allDone{*this, "all_done_txt"};
  Child<eng::ui::Button> m_evolve{*this, "evolution_btn"};

  Child<eng::ui::ListView> m_skills{*this, "skill_list"};
  Child<eng::ui::Image> m_skillIcon{*this, "skill_icon_img"};
  Child<eng::ui::Label> m_skillDesc{*this, "skill_desc_val_txt"};
  Child<eng::ui::LoadingBar> m_expBar{*this, "skill_exp_progress"};
  Child<eng::ui::Label> m_expText{*this, "skill_exp_progress_txt"};
  Child<eng::ui::Button> m_useSkill{*this, "set_skill_btn"};
};
