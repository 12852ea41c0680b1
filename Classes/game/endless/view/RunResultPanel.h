#pragma once
// The base of the results of the endless mode and of the tower: the hero, the run's coins and the
// best score. Its one button leads back to the city.

#include "Classes/basic/panel/BasePanel.h"

class RunResultPanel : public BasePanel {
public:
  explicit RunResultPanel(const char* layoutFile)
      : BasePanel(layoutFile, {.clickOutToClose = false}) {}

protected:
  // The steps in which the score counts up.
  static constexpr int kRollSteps = 30;

  void initUI() override { whenTapped("sure_btn", &RunResultPanel::leave); }
  void showRun(uint32_t coins, uint32_t maxScore, bool hasAwards);

private:
  void onClose() override { m_heroPlace->removeAll(); }
  void updateRole();
  void leave();

  Child<eng::ui::Label> m_coins{*this, "coin_txt"};
  Child<eng::ui::Label> m_maxScore{*this, "max_score_txt"};
  Child<eng::ui::Label> m_noAwards{*this, "empty_txt"};
  Child<eng::ui::Image> m_heroPlace{*this, "role_img"};
};
