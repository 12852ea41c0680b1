/*
 * Builds a cell from four pictures, a background, an icon, a frame and a plus, and later changes
 * the last three to show an item's state. init has to run before show, which uses the pictures
 * made there.
 */
#include "Classes/game/refit/RefitMaterialCell.h"

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/widget/ItemUtils.h"

using namespace eng;

namespace {

constexpr char kFrame[] = "share/item_frame.png";

}  // namespace

bool RefitMaterialCell::init() {
  if (!Widget::init()) return false;
  addPicture("share/bg_item_cell.png");
  m_icon = addPicture("");
  m_frame = addPicture(kFrame);
  m_plus = addPicture("share/icon_add.png");
  setAdaptToContent(false);
  // The cell is as big as its scaled frame: one 100 wide at a scale of 0.6 gives 60.
  setSize({m_frame->size().width * m_pictureScale, m_frame->size().height * m_pictureScale});
  show(0, CellStat::EMPTY);
  return true;
}

ui::Image* RefitMaterialCell::addPicture(const char* picture) {
  const Ref<ui::Image> image = make<ui::Image>(picture);
  image->setScale(m_pictureScale);
  add(image);
  return image;
}

void RefitMaterialCell::show(uint32_t item, CellStat stat) {
  m_item = item;
  m_stat = stat;
  // An empty cell looks up no icon, so its item may be 0.
  m_icon->setPicture(stat == CellStat::EMPTY ? "" : ItemUtils::getItemIcon(vmsg::THING_PART, item));
  m_icon->setGrey(stat == CellStat::MISSING || stat == CellStat::ADDABLE);
  m_frame->setPicture(stat == CellStat::DONE ? "share/item_golden_frame.png" : kFrame);
  m_plus->setEnabled(stat == CellStat::ADDABLE);
}
