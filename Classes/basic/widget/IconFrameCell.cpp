/*
 * Layers a thing's icon, its frame, a fragment mark and a count. setInfo() stores the thing and
 * then updates the layers, while clear() puts the empty pictures back. The mark and the label are
 * made when first needed and later only switched on or off, so a reused cell keeps them.
 */
#include "Classes/basic/widget/IconFrameCell.h"

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/basic/widget/NodeColorUtil.h"

using namespace eng;

namespace {

constexpr char kWeaponFrame[] = "share/weapon_frame.png";
constexpr float kWidestCount = 74;

}  // namespace

bool IconFrameCell::init() {
  if (!Widget::init()) return false;
  setAdaptToContent(false);
  m_icon = make<ui::Image>();
  m_frame = make<ui::Image>();
  add(m_icon);
  add(m_frame);
  // Gives a new cell its empty pictures and, through the frame, its size.
  clear();
  return true;
}

void IconFrameCell::setFrame(const std::string& picture) {
  m_frame->setPicture(picture);
  // The cell does not adapt to its content, so its size has to follow the frame here.
  setSize(m_frame->size());
}

void IconFrameCell::setInfo(unsigned thingType, unsigned cfgID, unsigned count) {
  m_type = thingType;
  m_cfgID = cfgID;
  m_count = count;
  // The shape picks the frame and the count's place, while the fragment mark goes by the type
  // itself.
  const bool isWeapon = ItemUtils::getShapeType(thingType, cfgID) == vmsg::THING_WEAPON;
  m_icon->setPicture(ItemUtils::getItemIcon(thingType, cfgID));
  setFrame(isWeapon ? kWeaponFrame
                    : ItemUtils::getColorBgImg(ItemUtils::getItemColor(thingType, cfgID)));
  // Comes after the icon's picture is set, because the mark's place is worked out from the icon's
  // size.
  showFragmentMark(thingType == vmsg::THING_FRAGMENT);
  showCount(isWeapon);
}

// In the icon's lower left corner.
void IconFrameCell::showFragmentMark(bool show) {
  if (!m_fragmentMark && show) {
    frames().addSheet("ui_v2/other.plist");
    m_fragmentMark = make<ui::Image>("other/icon_frag.png");
    add(m_fragmentMark, 1);
  }
  if (!m_fragmentMark) return;
  const Size mark = m_fragmentMark->size();
  const Size icon = m_icon->size();
  // Measured from the icon's middle: a mark 20 wide on an icon 80 wide sits at -30, so both left
  // edges are at -40.
  m_fragmentMark->setPosition((mark.width - icon.width) / 2, (mark.height - icon.height) / 2);
  m_fragmentMark->setVisible(show);
  m_fragmentMark->setEnabled(show);
}

void IconFrameCell::showCount(bool isWeapon) {
  // No label is made for a count of 0; one that exists is disabled instead.
  if (!m_number && m_count != 0) {
    m_number = makeCountLabel();
    m_number->setColor({50, 255, 5});
    NodeColorUtil::addSoftShadow(*m_number);
    add(m_number, 2);
  }
  if (!m_number) return;
  m_number->setEnabled(m_count != 0);
  setFittedText(*m_number, std::to_string(m_count), kWidestCount);
  m_number->setPosition(isWeapon ? 76 : 36, -26);
}

void IconFrameCell::clear() {
  // Asked before the fields are reset, so a cell that held a weapon keeps the weapon's shape when
  // emptied.
  const bool isWeapon = ItemUtils::getShapeType(m_type, m_cfgID) == vmsg::THING_WEAPON;
  m_icon->setPicture(isWeapon ? "share/bg_weapon_cell.png" : "share/bg_item_cell.png");
  setFrame(isWeapon ? kWeaponFrame : "share/item_frame.png");
  if (m_number) m_number->setEnabled(false);
  m_type = m_cfgID = m_count = 0;
}
