/*
 * Draws the equipment list two pieces to a row. The row ties its cells to the parts item_0 and
 * item_1 of its layout and deals the pieces out to them; a cell keeps its piece, shows it, and on
 * a tap opens the library panel for it.
 */
#include "Classes/game/equiplib/EquipLibListItem.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/Badge.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/equiplib/EquipLibControl.h"
#include "Classes/game/equiplib/EquipLibListPanel.h"
#include "Classes/game/equiplib/EquipLibPanel.h"

using namespace eng;

namespace {

constexpr Point kBadgePlace{0.96f, 0.91f};

}  // namespace

void EquipLibListItemOne::initUI() {
  m_stars.fitInto(widget<ui::Widget>("stars"));
  whenTapped(*this, &EquipLibListItemOne::openPiece);
}

void EquipLibListItemOne::setEquipInfo(const EquipLibOneInfo& info) {
  m_piece = rules::gearOf(info.equip);
  const uint32_t color = ItemUtils::getItemColor(vmsg::THING_EQUIPMENT, m_piece.cfgID);
  m_frame->setPicture(ItemUtils::getColorBgImg(color));
  m_icon->setPicture(ItemUtils::getItemIcon(vmsg::THING_EQUIPMENT, m_piece.cfgID));
  m_name->setText(ItemUtils::getItemName(vmsg::THING_EQUIPMENT, m_piece.cfgID));
  m_level->setText("Lv." + std::to_string(m_piece.level));
  m_stars.setStarNum(rules::starsOf(m_piece));
  m_worn->setVisible(info.isWorn);

  const EquipLibObj& equipment = the<EquipLibControl>().getEquipLibObj();
  // Marks a piece that can be advanced or refitted. A possible level-up alone brings no mark.
  showMark(*this, equipment.canAdvance(m_piece) || equipment.canRefit(m_piece), kBadgePlace);
}

void EquipLibListItemOne::openPiece() {
  log("[trace]EquipLibListItemOne::onTouch, sel equip %llu",
      static_cast<unsigned long long>(m_piece.guid));
  EquipLibControl& control = the<EquipLibControl>();
  // The rows share one panel, so it has to be told which piece was tapped, once it is open.
  control.getEquipLibPanel().openInSeq(&control.getEquipLibListPanel());
  control.getEquipLibPanel().show(m_piece);
}

void EquipLibListItem::initUI() {
  for (size_t i = 0; i < kPieces; ++i)
    m_cells[i].initWithLayout(widget<ui::Layout>("item_" + std::to_string(i)));
}

void EquipLibListItem::setEquipInfo(std::span<const EquipLibOneInfo> pieces) {
  for (size_t i = 0; i < kPieces; ++i) {
    // With one piece left, the first cell shows it and the second is hidden. Pieces beyond the
    // second are ignored, so the list can hand over all that remain.
    m_cells[i].setVisible(i < pieces.size());
    if (i < pieces.size()) m_cells[i].setEquipInfo(pieces[i]);
  }
}
