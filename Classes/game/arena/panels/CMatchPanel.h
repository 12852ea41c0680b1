#pragma once
// Searches an opponent when it opens, and shows him. The player fights him or pays for another.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"

class CMatchPanel : public BasePanel, public GuideContainer {
public:
  CMatchPanel();

  // Somebody was found.
  void updateUI();
  void updateMatchCost();
  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  void initUI() override;
  void onOpen() override;
  void onClose() override { closeLoading(); }
  void search();
  void giveUp();
  void rematch();

  Child<eng::ui::Layout> m_opponent{*this, "opponent_layout"};
  Child<eng::ui::Image> m_head{*this, "head_img"};
  Child<eng::ui::Label> m_name{*this, "name_txt"};
  Child<eng::ui::Label> m_level{*this, "rank_txt"};
  Child<eng::ui::Label> m_power{*this, "power_txt"};
  Child<eng::ui::Label> m_matchCost{*this, "match_cost_txt"};
  Child<eng::ui::Button> m_challenge{*this, "hand_challenge_btn"};
};
