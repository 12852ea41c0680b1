#pragma once
// A row of the weapon library, with two weapons. Those that the player lacks are grey.

#include <span>

#include "Classes/basic/panel/LayoutPart.h"
#include "Classes/basic/widget/CStarProgressBar.h"
#include "Classes/rules/Gear.h"

class CWeaponLibListItemOne : public LayoutPart {
public:
  void setWeaponInfo(const rules::Gear& weapon);

private:
  void initUI() override;
  void openWeapon();

  rules::Gear m_weapon;
  Child<eng::ui::Label> m_name{*this, "name_txt"};
  Child<eng::ui::Label> m_level{*this, "lv_txt"};
  Child<eng::ui::Image> m_grade{*this, "grade_img"};
  Child<eng::ui::Image> m_picture{*this, "weapon_img"};
  Child<eng::ui::Image> m_use{*this, "use_img"};
  CStarProgressBar m_stars{CStarProgressBar::kWeaponStars};
};

class CWeaponLibListItem : public BaseLayout {
public:
  static constexpr size_t kWeapons = 2;

  CWeaponLibListItem() : BaseLayout("ui_v2/weapon_lib_list_item.ExportJson") {}

  // Shows the first two.
  void setWeaponInfo(std::span<const rules::Gear> weapons);
  // Marks the first of the weapons that the player lacks.
  void showNotOwnTip() { widget<eng::ui::Image>("not_own_tip").setVisible(true); }
  CWeaponLibListItemOne& getFirstItemNode() { return m_cells[0]; }

private:
  void initUI() override;

  CWeaponLibListItemOne m_cells[kWeapons];
};
