#pragma once
// The box in the HUD of a run that tells its score, its coins and its packages.

#include "Classes/basic/panel/BaseLayout.h"

class CFightEndlessScoreUI : public BaseLayout {
public:
  CFightEndlessScoreUI() : BaseLayout("ui_v2/nihility_info_layout_ui.ExportJson") {}

  void setInfo(uint32_t floor) { m_info->setText("MISSION " + std::to_string(floor)); }
  void setScore(uint32_t score) { m_score->setText(std::to_string(score)); }
  // Counts up to it.
  void setCoin(uint32_t coins);
  void setPackage(size_t count) { m_packages->setText("x " + std::to_string(count)); }

private:
  void initUI() override;

  Child<eng::ui::Label> m_info{*this, "info_txt"};
  Child<eng::ui::Label> m_score{*this, "score_txt"};
  Child<eng::ui::Label> m_coins{*this, "coin_txt"};
  Child<eng::ui::Label> m_packages{*this, "package_num_txt"};
  uint32_t m_shownCoins = 0;  // once the count has ended
};
