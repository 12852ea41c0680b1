/*
 * Declares the tower's entrance panel, which binds its labels and buttons to the layout by name.
 * It is refreshed in two steps: updateUI() fills in the bests and the cost, and updateRank() adds
 * the rank once that is known.
 */
#pragma once
// The door to the tower: the player's bests, and what a climb costs.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/basic/widget/DigitLabel.h"

class CNihilityPanel : public BasePanel, public GuideContainer {
public:
  CNihilityPanel() : BasePanel("ui_v2/nihility_ui.ExportJson"), GuideContainer(GUIDE_UI_NIHILITY) {}

  // From 0; negative for none.
  void updateRank(int rank);
  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  static constexpr unsigned kDigits = 21;

  void initUI() override { whenTapped(*m_start, &CNihilityPanel::sendStart); }
  void onOpen() override;
  void updateUI();
  void sendStart();

  DigitLabel m_maxScore{*this, "max_score", kDigits};
  DigitLabel m_maxFloor{*this, "max_floor", kDigits};
  DigitLabel m_rank{*this, "max_rank", kDigits};
  DigitLabel m_stamina{*this, "manual_txt", kDigits};
  // Takes the place of m_rank for a player without a rank to show.
  Child<eng::ui::Image> m_unranked{*this, "rank_tip_img"};
  Child<eng::ui::Button> m_start{*this, "normal_btn"};
};
