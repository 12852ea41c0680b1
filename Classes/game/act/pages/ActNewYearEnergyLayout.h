#pragma once
// The page of the stamina that the server has kept while the player's was full.

#include "Classes/game/act/pages/ActLayout.h"

class ActNewYearEnergyLayout : public ActLayout {
public:
  ActNewYearEnergyLayout() : ActLayout("ui_v2/ActNewYearEnergyLayoutUI.ExportJson") {}

  void updateInfo(const Act& act) override;

private:
  void initUI() override { whenTapped(*m_button, &ActNewYearEnergyLayout::claim); }
  void claim();

  Child<eng::ui::Button> m_button{*this, "get_manual_btn"};
  Child<eng::ui::LoadingBar> m_bar{*this, "progress_bar"};
  Child<eng::ui::Image> m_slider{*this, "progress_slider_img"};
};
