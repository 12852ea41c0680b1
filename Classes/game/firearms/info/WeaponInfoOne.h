#pragma once
// The card of WeaponInfoPanel: the weapon's picture before a turning glow, and its main figures.

#include "Classes/game/gear/GearCard.h"

class WeaponInfoOne : public GearCard {
public:
  WeaponInfoOne();

  void startBgEff();
  void resetUI() override;

private:
  void fill(const rules::Gear& weapon) override;
  std::string levelText(const rules::Gear& weapon) const override;
  std::string figureText(const rules::Gear& weapon) const override;

  Child<eng::ui::Image> m_ground{*this, "weapon_color_bg"};
  Child<eng::ui::Image> m_weapon{*this, "weapon_img"};
  Child<eng::ui::Image> m_use{*this, "in_use_tip_img"};
  eng::Ref<eng::Armature> m_glow;
};
