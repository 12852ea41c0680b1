/*
 * Splits a row into a layout that owns its cells and the cells themselves, which load no file of
 * their own but are bound to parts of the row's layout.
 */
#pragma once
// A row of the equipment list, with two pieces.

#include <span>

#include "Classes/basic/panel/LayoutPart.h"
#include "Classes/basic/widget/CStarProgressBar.h"
#include "Classes/game/equiplib/EquipLibObj.h"

class EquipLibListItemOne : public LayoutPart {
public:
  void setEquipInfo(const EquipLibOneInfo& info);

private:
  void initUI() override;
  void openPiece();

  // A copy, as the tap comes after the info handed in may be gone.
  rules::Gear m_piece;
  Child<eng::ui::Image> m_frame{*this, "cell_bg"};
  Child<eng::ui::Image> m_icon{*this, "icon_img"};
  Child<eng::ui::Label> m_name{*this, "name_txt"};
  Child<eng::ui::Label> m_level{*this, "lv_txt"};
  Child<eng::ui::Image> m_worn{*this, "use_img"};
  CStarProgressBar m_stars{CStarProgressBar::kEquipStars};
};

class EquipLibListItem : public BaseLayout {
public:
  // Also the step by which the list walks through its pieces.
  static constexpr size_t kPieces = 2;

  EquipLibListItem() : BaseLayout("ui_v2/equip_lib_list_item.ExportJson") {}

  // Shows the first two.
  void setEquipInfo(std::span<const EquipLibOneInfo> pieces);
  EquipLibListItemOne& getFirstItemNode() { return m_cells[0]; }

private:
  void initUI() override;

  // Held by value, so a cell's address is good as long as the row lives.
  EquipLibListItemOne m_cells[kPieces];
};
