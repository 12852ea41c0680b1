#pragma once
// The hero's portrait and level with his bars of hit points and energy, in the fight's upper left
// corner.

#include "Classes/basic/panel/BaseLayout.h"

class CFightHeroHeadUI : public BaseLayout {
public:
  CFightHeroHeadUI() : BaseLayout("ui_v2/fight_hero_head_ui.ExportJson") {}

  // Shows the player's portrait and level.
  void updateUI();
  void setHPPercent(uint64_t hp, uint64_t max);
  void setEPPercent(uint64_t ep, uint64_t max);
  // The portrait's middle, from this widget's position.
  eng::Point getHeadPos() const { return m_head->position(); }

private:
  void initUI() override;

  Child<eng::ui::Image> m_head{*this, "head_img"};
  Child<eng::ui::Label> m_level{*this, "lv_txt"};
  Child<eng::ui::LoadingBar> m_hpBar{*this, "hero_hp"};
  Child<eng::ui::Label> m_hpText{*this, "hp_txt"};
  Child<eng::ui::LoadingBar> m_epBar{*this, "hero_ep"};
  Child<eng::ui::Label> m_epText{*this, "ep_txt"};
};
