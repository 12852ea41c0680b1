/*
 * Adapts the common gear card to equipment: the constructor names the widgets and effects that
 * GearCard works with, and fill writes the texts and pictures of one piece from its table row. The
 * two static helpers put a piece's figures into words.
 */
#include "Classes/game/equiplib/EquipInfoLayout.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/equiplib/EquipLibControl.h"

EquipInfoLayout::EquipInfoLayout()
    : GearCard({.picture = "cell_bg",
                .changing = {"cell_bg"},
                .level = "lv_txt",
                .figure = "attr_val_txt",
                .percent = "exp_bar_val_txt",
                .starsPlace = "stars",
                .stars = CStarProgressBar::kEquipStars,
                .levelUpEffect = {"ut00070", {0.5f, 0.5f}, {-2, -12}},
                .advanceEffect = {"ut00069", {0.5f, 0.5f}, {-5, -10}}}) {}

std::string EquipInfoLayout::valueText(const rules::Gear& piece) {
  return "+" + std::to_string(ItemUtils::getEquipCardVal(piece.cfgID, piece.level, piece.quality));
}

std::string EquipInfoLayout::levelOfCap(const rules::Gear& piece) {
  return std::to_string(piece.level) + "/" + std::to_string(rules::levelCap(piece));
}

// A piece that the table does not know yields an empty row, so its name and description come out
// empty instead of failing.
void EquipInfoLayout::fill(const rules::Gear& piece) {
  const auto& row = EquipLibObj::rowOf(piece.cfgID);
  setText("name_txt", row.equipname());
  setText("desc_txt", row.equipdesc());
  setText("max_lv_txt", levelOfCap(piece));
  setText("attr_name_txt", EquipLibObj::attributeOf(piece.cfgID));
  setText("pos_txt", EquipLibObj::getEquipPosStr(row.part()));
  m_frame->setPicture(ItemUtils::getColorBgImg(row.color()));
  m_icon->setPicture(ItemUtils::getItemIcon(vmsg::THING_EQUIPMENT, piece.cfgID));
  // Looked up by guid in the player's current data. A piece that is not found there gives an empty
  // record, which counts as not worn, and the mark is hidden.
  m_worn->setVisible(the<EquipLibControl>().getEquipLibObj().getEquipInfo(piece.guid).isWorn);
}
