/*
 * Fills a cell built from a copy of the pattern layout; setInfo can be called again on the same
 * cell for another thing.
 */
#include "Classes/game/bag/role/BagCell.h"

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/widget/Badge.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/bag/WornEquipment.h"

namespace {

constexpr eng::Point kMarkPlace{0.86f, 0.86f};

}  // namespace

BagCell::BagCell(const eng::ui::Layout& pattern) { initLayoutWithUICopy(pattern); }

void BagCell::setInfo(const vmsg::CSBagCellInfo& cell) {
  // The cell keeps its own copy, which getInfo hands out later.
  m_cell = cell;
  const bool isPiece = cell.type() == vmsg::THING_EQUIPMENT;
  const uint32_t id = isPiece ? cell.equipinfo().equipid() : cell.iteminfo().itemcfgid();
  m_icon->setPicture(ItemUtils::getItemIcon(cell.type(), id));
  m_frame->setPicture(ItemUtils::getColorBgImg(ItemUtils::getItemColor(cell.type(), id)));
  m_count->setText(std::to_string(cell.iteminfo().itemcnt()));
  // A single item shows no number, nor does a piece of equipment.
  m_count->setVisible(!isPiece && cell.iteminfo().itemcnt() > 1);
  showMark(*this, isPiece && isWorthWearing(cell.equipinfo()), kMarkPlace);
}
