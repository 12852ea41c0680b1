#pragma once
// A tab of the weapon library: a type of weapons, and how many of it the player owns.

#include "Classes/basic/widget/CBaseItem.h"

class CWeaponTypeItem : public CBaseItem {
public:
  CWeaponTypeItem() : CBaseItem("ui_v2/weapon_lib_type_btn.ExportJson") {}

  void setTxt(const std::string& text) { m_title->setText(text); }
  void setNum(size_t count);
  void setSelected(bool selected) override;

private:
  Child<eng::ui::Image> m_ground{*this, "tab_bg"};
  Child<eng::ui::Label> m_title{*this, "tab_txt"};
  Child<eng::ui::Image> m_countGround{*this, "bg_num"};
  Child<eng::ui::Label> m_count{*this, "num_txt"};
};
